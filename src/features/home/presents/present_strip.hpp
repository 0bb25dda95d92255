#pragma once
#include "core/records/user.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// The goods of one present side by side. Three are seen; an arrow shows on each side where there are more.
class PresentStrip : public TQCustomBehaviour {
public:
    static void describe(Describe<PresentStrip>);

    /// `cell`: the template of a `UIObject_MypagePresentCell`.
    void Show(const engine::Template& cell, const List<API_user_mainPage::presentItemInfo>&, bool onDark);
    void moveRight() { glideBy(1); }
    void moveLeft() { glideBy(-1); }

protected:
    void onCreate() override;

private:
    /// How many goods lie beyond the left edge.
    int passed() const;
    void glideBy(int goods);
    void showArrows();

    Handle<UIScrollView> _view;
    Handle<UIGrid> _gridRoot;
    Handle<Object> _btnLeft, _btnRight;
    int _hidden = 0; ///< how many aren't seen
    Vec2 _start;     ///< where the view stands with the first one at the left
};
