#include "pages/tq_ui_page_common_movie_viewer.hpp"
#include "core/util/under_way.hpp"

COMPONENT(TQUIPageCommon_MovieViewer)

void TQUIPageCommon_MovieViewer::describe(Describe<TQUIPageCommon_MovieViewer> d) {
    d.base<TQUIPageBase>()
        .field("movieObject", &TQUIPageCommon_MovieViewer::movieObject)
        .field("autoClose", &TQUIPageCommon_MovieViewer::autoClose);
}

Routine TQUIPageCommon_MovieViewer::UIInit() {
    _isReverse.subscribe(this, [this](bool reverse) { object()->setScale({reverse ? -1.f : 1.f, 1, 1}); });
    if (auto sender = GetSenderObject<Sender>(); sender && sender->_onMovieViewerInitEnd)
        sender->_onMovieViewerInitEnd(*this);
    if (autoClose) movieObject->OnEndEventAsObservable().subscribe(this, [this] { Close(); });
    UnderWay loading;
    co_await until([this] { return movieObject->IsInitialEnd(); });
    co_await nextFrame();
}
