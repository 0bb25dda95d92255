#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include "ui/debug_page.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"

/// A list's cell that shows one text.
class UIObject_DebugCell : public ListCell<std::string> {
public:
    static void describe(Describe<UIObject_DebugCell> d) { d.field("_label", &UIObject_DebugCell::_label); }

private:
    void Show(std::string& text) override { _label->setText(text); }

    Handle<UILabel> _label;
};
COMPONENT(UIObject_DebugCell)

/// Lists the resource ids that have one of its template's words. A tap shows a picture, plays a sound, and tells where
/// each comes from.
class UIPageDebug_CheckResources : public DebugPage {
public:
    static void describe(Describe<UIPageDebug_CheckResources> d) {
        using Page = UIPageDebug_CheckResources;
        d.field("words", &Page::words)
            .field("_list", &Page::_list)
            .field("_source", &Page::_source)
            .field("_sprite", &Page::_sprite)
            .field("_texture", &Page::_texture);
    }

protected:
    Routine setUp() override {
        List<std::string> ids;
        for (auto& row : TQDataParser_ResIDInfo::Instance().ParseList())
            if (wants(row->_resId)) ids.add() = row->_resId;
        _list->Show(ids);
        co_await _list->Shown();
    }

    void UIButtonClicked(UIButton& button) override {
        if (auto id = itemOf<std::string>(button)) return show(*id);
        TQAudioManager::StopAll();
        Close();
    }

private:
    bool wants(const std::string& id) const {
        for (auto& word : words)
            if (id.find(word) != id.npos) return true;
        return false;
    }

    void show(const std::string& id) {
        const auto& row = *TQResourceManager::makeLoadInfo(id);
        _source->setText(row._packName + row._resourcePath + " " + row._bundleName);
        showPicture(*_sprite, row._packType == TQParsedInfo_ResIDInfo::WidgetAtlas ? id : "");
        showPicture(*_texture, row._resourcePath.ends_with(".png") ? id : "");
        if (id.starts_with("RES_ID_BGM_") || id.starts_with("RES_ID_SE_")) TQAudioManager::Play(id);
    }

    std::vector<std::string> words;
    Handle<UIListView> _list;
    Handle<UILabel> _source;
    Handle<UISprite> _sprite;
    Handle<UITexture> _texture;
};
COMPONENT(UIPageDebug_CheckResources)
