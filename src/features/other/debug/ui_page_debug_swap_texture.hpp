#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "features/other/debug/ui_object_debug_tool_swap_cell.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"

class UIListView;

/// A window above all screens for trying pictures out where they are shown. It stays until it is closed, and can be
/// dragged aside. content/texts/TemplateList.json lists its slots.
class UIPageDebug_SwapTexture : public TQCustomBehaviour {
public:
    static void describe(Describe<UIPageDebug_SwapTexture>);
    /// Nothing happens while one is open.
    static void OpenDialog(engine::World&);
    void CloseWindow() { object()->destroy(); }

protected:
    void onStart() override { run(setUp()); }

private:
    Routine setUp();
    void showCategory();

    Handle<UIPopupList> _categoryPopupList;
    Handle<UIListView> _scrollRoot;
    Handle<UIEventListener> _handle;
    TQResourceLoadHelper Loader{this};
    List<ResourceSwapInfo> _slots;
};
