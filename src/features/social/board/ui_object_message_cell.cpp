#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/utf8.hpp"
#include "features/social/board/message_info.hpp"
#include "features/social/board/ui_object_favorite_view.hpp"
#include "ui/as_written.hpp"
#include "ui/fit_text.hpp"
#include "ui/lists/list_cell.hpp"
#include "ui/picture.hpp"

/// A message's slip on a board. Its buttons reach the page as "CellButton" and "FavoriteButton".
class UIObject_MessageCell : public ListCell<MessageInfo> {
public:
    static void describe(Describe<UIObject_MessageCell> d) {
        using T = UIObject_MessageCell;
        d.field("_isHistoryCell", &T::_isHistoryCell)
            .field("_centerEmblemSprite", &T::_centerEmblemSprite)
            .field("_nameLabel", &T::_nameLabel)
            .field("_messageLabel", &T::_messageLabel)
            .field("_recentlyMarkObject", &T::_recentlyMarkObject)
            .field("_favoriteView", &T::_favoriteView)
            .field("_background", &T::_background)
            .field("_ownerBackground", &T::_ownerBackground)
            .field("_viewRoot", &T::_viewRoot)
            .field("_myCommentPosition", &T::_myCommentPosition)
            .field("_otherUserCommentPosition", &T::_otherUserCommentPosition);
    }

private:
    static constexpr std::size_t DISP_LIMIT = 42;
    static constexpr const char* OVER_LIMIT_TEXT = "...";

    static std::string beginningOf(const std::string& text) {
        const std::u32string signs = engine::toCharacters(inOneLine(text));
        return engine::toText(signs.substr(0, DISP_LIMIT)) + (signs.size() > DISP_LIMIT ? OVER_LIMIT_TEXT : "");
    }

    void Show(MessageInfo& message) override {
        if (_isHistoryCell) {
            _nameLabel->setText(message.DestinationName.empty() ? WORD_LIST::MESSAGE_UI_NO_DESTINATION
                                                                : message.DestinationName);
        } else {
            _nameLabel->setText(message.OwnerName);
            showPicture(*_centerEmblemSprite, message.CenterEmbremResID);
        }
        _recentlyMarkObject->setActive(message.IsRecently);
        _viewRoot->setPosition((message.IsMyComment ? _myCommentPosition : _otherUserCommentPosition)->position());
        _background->setActive(!message.IsMyComment);
        _ownerBackground->setActive(message.IsMyComment);
        fitText(*_messageLabel, beginningOf(message.MessageText), 21);
        _favoriteView->Follow(message);
    }

    bool _isHistoryCell = false; ///< it names the board that the player wrote on, not the author
    Handle<UISprite> _centerEmblemSprite;
    Handle<UILabel> _nameLabel, _messageLabel;
    Handle<UIObject_FavoriteView> _favoriteView;
    Handle<Object> _recentlyMarkObject, _background, _ownerBackground;
    Handle<Object> _viewRoot, _myCommentPosition, _otherUserCommentPosition;
};

COMPONENT(UIObject_MessageCell)
