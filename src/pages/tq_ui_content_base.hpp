#pragma once
#include "core/records/record.hpp"
#include "engine/ui/readable.hpp"
#include "pages/tq_ui_object_base.hpp"
#include <concepts>
#include <functional>
#include <initializer_list>
#include <limits>
#include <stdexcept>

namespace engine {
class UIButton;
}

/// What a content manager opens: a screen, a page, a dialog.
class TQUIContentBase : public TQUIObjectBase, public engine::UIReadable {
public:
    /// The arguments of a page; each page that takes some derives its own. Through it the opener also hears what became
    /// of the page, and can close it.
    class SenderBase {
    public:
        enum class END { NONE, CLOSED, DESTROYED, NEVER_CAME };
        virtual ~SenderBase() = default;
        /// How the page ended; `NONE` as long as it is there or on its way.
        END End() const { return _end; }
        bool IsEnded() const { return _end != END::NONE; }
        /// Closes the page as soon as its manager is free; one that is still on its way, once it is there.
        void ClosePage();

    protected:
        /// The page has gone, or couldn't be made. Told once for each opening that was accepted.
        virtual void OnEnd(END) {}

    private:
        friend TQUIContentBase;
        friend TQUIContentManager;
        void begin() { _end = END::NONE, _closes = false, _page = {}; }
        void finish(END how);
        END _end = END::NONE;
        bool _closes = false;
        Handle<TQUIContentBase> _page;
    };

    /// Closes this page, wherever it lies, as soon as its manager is free.
    void Close();
    /// Does it take a click now? Only the page in front does, and only while it isn't busy.
    virtual bool IsTouchEnable() const;
    double readFrom() const final;

    /// Its arguments as a T, or none.
    template <class T> Ref<T> GetSenderObject() const { return std::dynamic_pointer_cast<T>(_senderObject); }
    /// The same for a page that can't do without them: it throws when there are none.
    template <class T> Ref<T> NeedSenderObject() const {
        if (auto sender = GetSenderObject<T>()) return sender;
        throw std::runtime_error(name() + " was opened without its arguments");
    }
    /// Hears the sub-target that was given at the opening.
    virtual void setPageTarget(const std::string& /*target*/) {}

    /// Enables or disables buttons, hidden ones too: all, or those of these names.
    void setButtonActive(std::same_as<bool> auto active, std::initializer_list<std::string_view> names = {}) {
        setButtons(active, names);
    }
    void setButtonActive(std::string_view name, bool active) { setButtons(active, {name}); }

    /// Routes the clicks of all buttons that have no handler of their own to this object.
    void updateButtonDelegate();
    /// Moves its panels into its own depth band: those of a higher band lie above.
    void UpdatePanelDepth();
    int PanelDepthOffset() const { return _panelDepthOffset; }
    /// The panel that catches its touches is there as long as it takes none.
    void updateTouchProtection();

    void DeleteRequest() override;

protected:
    /// The library's own hooks, right before `UIInit` and `UIInitEnd`.
    virtual void UIInit_LibSealed() = 0;
    virtual void UIInitEnd_LibSealed() {}
    /// The page goes, by whatever way.
    virtual void UIOnDelete() {}
    virtual void ButtonClickedBase(engine::UIButton&) {}

    /// A panel above all others of this page that catches every touch while it takes none.
    void CreateTouchProtectionPanel();
    virtual bool isTouchProtected() const { return IsBusy(); }
    /// May he tap on through it, as through a story? Only where no touch pays, deletes or gives anything up.
    virtual bool leadsOn() const { return false; }
    /// Is it a question that comes while he does something else, and costs something? Then it counts as read a little
    /// later: a tap that was on its way is no answer.
    virtual bool comesByItself() const { return false; }

    void onStart() override;
    void OnDestroySafety() override;
    bool staysOpen() const override { return !_wantsClose; }

private:
    friend TQUIContentManager;
    friend class TQUIOverFrameManager;
    friend class TQUIOverFrameBase;
    void setPageInfo(Handle<TQUIContentManager> manager, int layer, const std::string& subTarget,
                     Ref<SenderBase> sender);
    void setButtons(bool active, std::initializer_list<std::string_view> names);

    void setSeen(bool seen);

    int _panelDepthOffset = 0;
    float _alpha = 1; ///< of its panel, once it is seen
    double _readFrom = std::numeric_limits<double>::infinity();
    Ref<SenderBase> _senderObject;
    Handle<Object> _protectionColliderObject;
    bool _wantsClose = false, _overFrame = false;
};

/// Waits until this page is in front, idle, and its manager too: what is opened next is accepted.
Routine whenFree(Handle<TQUIContentBase> page);
