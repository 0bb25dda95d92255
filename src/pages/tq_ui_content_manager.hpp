#pragma once
#include "pages/tq_stack_helper.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include <optional>

class TQUIFaderObjectBase;

/// How a page is opened: `PageOpen("RES_ID_UIPAGESHOP_MAIN", {.stack = true})`.
struct PageOpening {
    bool stack = false;     ///< the current page stays, hidden beneath the new one
    bool overFrame = false; ///< stacked above the frame too, where there is one: dialogs
    Ref<TQUIContentBase::SenderBase> sender = {};
    std::string subTarget = {};
    int faderID = 0;
};

/// The pages of one place: the one in front, those that it covers, and those on their way out.
///
/// A change (open, swap, back, close) is refused while a new page is on its way or the current one is busy; once this
/// is idle, the next one is accepted. An accepted change always ends: a page that can't be made, or is destroyed, gives
/// way to the one below.
///
/// Behind a fader the old pages go first, then the new one comes. Without one the old ones close while the new one is
/// already there. A covered page hides while the new one loads, and resumes while the upper one closes.
class TQUIContentManager : public TQCustomBehaviour {
public:
    using Page = Handle<TQUIContentBase>;

    /// Opens a page in place of all pages here, or above the current one. False: refused.
    bool PageOpen(const std::string& ResIDName, PageOpening how = {}) {
        return PageOpenMain(ResIDName, std::move(how));
    }
    /// Above the current page and the frame that some places have: for dialogs.
    bool PageOpenOverFrame(const std::string& ResIDName, PageOpening how = {});
    /// Opens a page in place of the current one; those beneath stay.
    bool SwapPage(const std::string& ResIDName, PageOpening how = {});
    /// Closes the current page, and the one below comes back; with `All`, the lowest.
    bool BackPage() { return BackPageMain(false); }
    bool BackPageAll() { return BackPageMain(true); }
    /// The same, and the last page may go too.
    bool ClosePage() { return ClosePageMain(); }

    /// Nothing changes, and the current page isn't busy: the next change is accepted.
    virtual bool IsStateIdle() const;
    Page CurrentPage() const { return _currentPage; }
    bool IsCurrent(const TQUIContentBase& page) const { return _currentPage.get() == &page; }
    /// Has the current page one of these names?
    bool IsCurrent(std::initializer_list<std::string_view> names) const;
    /// How many changes have ended, failed ones too.
    int getPageCount() const { return _pageCount; }

    /// What the pages here leave for one another.
    TQStackHelper& Stack() { return _stack; }
    /// What the pages here load for all of them.
    TQResourceLoadHelper& Loader() { return _loader; }
    void LoadRequest(const std::string& resID) { _loader.RequestAny(resID); }
    template <class T> void LoadRequest(const std::string& resID) { _loader.Request<T>(resID); }
    template <class T> std::shared_ptr<T> GetResource(const std::string& resID) const { return _loader.Get<T>(resID); }
    bool IsLoadEnd() const { return _loader.IsLoadEnd(); }

    void AddFader(Handle<TQUIFaderObjectBase> fader) { _faderObjects.push_back(fader); }
    /// None for a number that no fader has.
    Handle<TQUIFaderObjectBase> GetFader(int index) const;

    /// Where pages are made; this object itself unless it is set.
    void SetTransRoot(Handle<Object> parent) { _transParent = parent; }
    Object& TransParent() const { return _transParent ? *_transParent : *object(); }

protected:
    struct PageInstanceInfo {
        std::string RES_ID;
        int LAYER = 0;
        PageOpening how;
    };

    virtual bool PageOpenMain(const std::string& ResIDName, PageOpening how);
    virtual bool BackPageMain(bool backAll);
    virtual bool ClosePageMain();
    /// An opening was accepted: the place to begin the calls that the page will need.
    virtual void OnPageOpenStart(const std::string& resID, const PageOpening& how) = 0;
    virtual void OnCompletePageChange() { ++_pageCount; }
    /// No page is left. A screen, and the application itself, ask for the title.
    virtual void OnEmpty();
    /// The depth band of the next page.
    virtual int GetPanelOffset(bool overFrame) const;
    /// Does a page lie over the frame?
    virtual bool isOverFrame() const { return false; }
    /// The page, or none when it can't be made. It hasn't started yet.
    Task<Page> makePage(PageInstanceInfo info);
    /// The template of a page, or none.
    virtual Task<std::shared_ptr<engine::Template>> loadTemplate(std::string resID);

    bool isChanging() const { return _changes; }
    void onUpdate() override;
    void OnDestroySafety() override;

    std::vector<Page> _stackPageList; ///< the oldest first
    std::vector<Page> _removePageList;
    Page _currentPage;
    std::optional<PageInstanceInfo> _newPageInstanceInfo; ///< from the opening until the page has initialised

private:
    friend TQUIContentBase;
    class Change;

    bool isFree() const;
    bool isPageChangeEnable(const std::string& refused);
    void openNext(const std::string& ResIDName, PageOpening how);
    void remove(Page page);
    void resumeBelow();
    void closeAsked();
    void deleteClosed();
    void cutStuckChange();

    void change(int faderID, bool faderSkip) { run(stateShowWait(faderID, faderSkip)); }
    Routine stateShowWait(int faderID, bool faderSkip);
    Routine fade(Handle<TQUIFaderObjectBase> fader, bool fill);
    Routine CurrentInstanceWait();
    void openFailed();
    Routine StackCloseWait();
    Routine CurrentShowWait();

    std::vector<Handle<TQUIFaderObjectBase>> _faderObjects;
    Handle<Object> _transParent;
    TQStackHelper _stack;
    TQResourceLoadHelper _loader{this};
    int _changes = 0; ///< running: the next page can be opened while the fader still clears
    int _pageCount = 0;
    bool _leftEmpty = false, _goes = false;
    unsigned _seen = 0; ///< how things stood in the last frame
    double _still = 0;  ///< for how long
};

/// Waits until nothing changes there. A manager that has gone holds nobody up.
Routine whenIdle(Handle<TQUIContentManager> manager);
