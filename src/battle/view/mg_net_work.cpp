#include "battle/view/mg_net_work.hpp"
#include "core/word_list.hpp"
#include "net/causes.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"

COMPONENT(MGNetWork)

Observable<MGNetWork::Answer> MGNetWork::request(const records::Record& result, const Form& form) {
    APIParameters fields;
    for (auto& [name, text] : form) fields[name] = text;
    return AppWWWManager::Instance()->call(result, fields).recover<CallAPIException>([](auto&) {
        return engine::failure<Answer>(std::runtime_error(withCauses(std::current_exception())));
    });
}

Routine MGNetWork::awaitRetry(std::string error) {
    IObservableExtensions::logRetry(error);
    try {
        co_return co_await askToRetry(WORD_LIST::NETWORK_ERROR_MESSAGE);
    } catch (const Declined&) { // the battle stays where it is, until the title has come
    }
    co_await until([] { return false; });
}
