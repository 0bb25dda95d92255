/*
 * Builds one log line from an exception and the inner exceptions behind it, outermost first,
 * rethrowing each to learn its type.
 */
#include "net/causes.hpp"
#include "core/tq_system_exception.hpp"
#include "net/api/call_api_exception.hpp"
#include <algorithm>
#include <utility>

/// Its own text. The exception that led to it is put into `cause`.
static std::string tell(const std::exception_ptr& error, std::exception_ptr& cause) {
    auto of = [&cause](auto& e) {
        cause = e.InnerException();
        // An exception without text shows its number instead, as in "error 14002".
        return *e.what() ? std::string(e.what()) : "error " + std::to_string(int(e.ErrorCode));
    };
    try {
        std::rethrow_exception(error);
    } catch (const TQSystemException& e) {
        return of(e);
    } catch (const CallAPIException& e) {
        return of(e);
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "an exception of an unknown kind";
    }
}

std::string withCauses(const std::exception_ptr& error) {
    std::string line;
    // The exchange empties `cause`: a plain std::exception sets none, so the chain ends there
    // instead of repeating the last one forever.
    for (std::exception_ptr at = error, cause; at; at = std::exchange(cause, {}))
        line += (line.empty() ? "" : ": ") + tell(at, cause);
    std::ranges::replace(line, '\n', ' ');
    return line;
}
