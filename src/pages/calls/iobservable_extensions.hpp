#pragma once
#include "pages/calls/declined.hpp"
#include "pages/tq_ui_content_manager.hpp"

struct UIMaskDialogSender;

/// Shows a system dialog until it is answered: true when "ＯＫ" closed it. It isn't shown any more when nobody waits.
Task<bool> answerTo(Ref<UIMaskDialogSender> dialog);

/// Asks the player whether to try again what has failed. Throws `Declined` when he'd rather not, after it has told him
/// that the title comes.
Task<void> askToRetry(std::string errorMessage);
/// What he is asked when a call has failed.
std::string retryQuestion();

/// Tells the player that the title comes, and why. Then it throws `Declined`.
Task<void> leaveForTitle(std::string message);

/// The common loading page, on top of a manager's pages for as long as this lives.
class LoadingPage {
public:
    explicit LoadingPage(Handle<TQUIContentManager> contentRoot);
    LoadingPage(const LoadingPage&) = delete;
    ~LoadingPage() { _sender->ClosePage(); }

private:
    Ref<TQUIContentBase::SenderBase> _sender = std::make_shared<TQUIContentBase::SenderBase>();
};

/// What pages put round their calls and loads.
struct IObservableExtensions {
    /// Runs the source again as long as it fails with a TException and the player wants to try again. Otherwise it
    /// fails with `Declined`. Other errors pass through.
    ///
    ///     auto list = co_await IObservableExtensions::DoOnErrorRetryDialog<CallAPIException>(call, WORD::RETRY);
    template <class TException, class T>
    static Observable<T> DoOnErrorRetryDialog(Observable<T> source, std::string errorMessage,
                                              std::function<void(const TException&)> onError = {}) {
        return engine::stream<T>([=](engine::Out<T> out) -> Routine {
            while (true) {
                try {
                    co_await source.tap(out);
                    co_return;
                } catch (const Declined&) {
                    throw;
                } catch (const TException& error) {
                    logRetry(error.what());
                    if (onError) onError(error);
                }
                co_await askToRetry(errorMessage);
            }
        });
    }

    /// Runs the source behind the common loading page. Tells a `Unit` for each of its values, when the page has gone.
    template <class T>
    static Observable<engine::Unit> ToLoadSequence(Observable<T> source, Handle<TQUIContentManager> contentRoot) {
        return engine::stream<engine::Unit>([=](engine::Out<engine::Unit> out) -> Routine {
            co_await whenIdle(contentRoot);
            std::optional<LoadingPage> page(std::in_place, contentRoot);
            co_await source.flatMap([&] { return page.reset(), idle(contentRoot); }).tap(out);
            page.reset();
            co_await whenIdle(contentRoot);
        });
    }

    /// Runs the source again until its value is accepted: at once, some seconds later, or as many as `delay(value)`
    /// says.
    template <class T, class F, class Delay = double>
    static Observable<T> ConditionalRetry(Observable<T> source, F retrySelector, Delay delay = 0) {
        return engine::stream<T>([=](engine::Out<T> out) -> Routine {
            while (true) {
                std::optional<double> wait;
                auto accepted = [&](const T& value) {
                    if (retrySelector(value)) return true;
                    if constexpr (std::is_invocable_v<Delay, const T&>)
                        wait = delay(value);
                    else
                        wait = delay;
                    return false;
                };
                co_await source.takeWhile(accepted).tap(out);
                if (!wait) co_return;
                *wait > 0 ? co_await seconds(*wait) : co_await nextFrame(); // never all in one frame
            }
        });
    }

    /// What the log says when the player is asked to try again.
    static void logRetry(std::string_view error);

private:
    static Observable<engine::Unit> idle(Handle<TQUIContentManager> contentRoot);
};

namespace TQLib {

/// What any stream can do.
struct IObservableExtensions {
    template <class T> static Observable<T> WhereNotNull(const Observable<T>& source) {
        return source.filter([](const T& value) { return bool(value); });
    }
    /// Runs the source `count` times, one after the other.
    template <class T> static Observable<T> Repeat(const Observable<T>& source, int count) {
        if (count < 0) throw std::out_of_range("count");
        return count ? source.repeat(count - 1) : engine::nothing<T>();
    }
    /// The source itself: nothing is debugged in what players get.
    template <class T, class... F> static Observable<T> DoOnDebug(const Observable<T>& source, const F&...) {
        return source;
    }
};

} // namespace TQLib
