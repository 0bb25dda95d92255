#pragma once
#include "engine/stream.hpp"
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// Names with their texts, in order; a name may stand there twice.
using WebFields = std::vector<std::pair<std::string, std::string>>;

/// One part of a form that carries files.
struct WebPart {
    std::string name, data;
    std::string fileName{}, contentType{};
};

/// What came back.
struct WebReply {
    /// One line for whoever looks for the fault; empty when all went well. An HTTP status from 400 on is a fault.
    std::string error;
    /// The fault is that the whole reply didn't come in time.
    bool timedOut = false;
    /// The HTTP status, or 0 when no server answered.
    int status = 0;
    std::string body;
    /// Names in upper case: "CONTENT-TYPE".
    WebFields headers;
    /// The address that answered in the end, after redirections.
    std::string url;

    bool ok() const { return error.empty(); }
    /// A header's text, or none.
    const std::string* header(std::string_view upperCaseName) const;
};

/// A request to a web server, any number of them at once, or for a file of the application ("file://…", in the folders
/// of `folders.hpp` only).
///
///     WebRequest::post(url, {{"uid", "7"}, {"uid", "8"}}).send().subscribe(this, [](const WebReply& reply) { … });
struct WebRequest {
    std::string url;
    std::string method = "GET";
    /// Sent in this order, in place of the usual ones of the same name.
    WebFields headers{};
    /// What is sent: `parts` when there are any, else `body`, else `form`, URL-encoded.
    WebFields form{};
    std::vector<WebPart> parts{};
    std::string body{};
    /// Seconds from the sending to the whole reply, by the real clock; 0: without end.
    double timeout = 0;
    /// Without, a redirection is a fault: for what only this address may hear.
    bool followsRedirections = true;
    /// A reply that is longer, unpacked, is a fault.
    std::size_t mostBytes = std::size_t(1) << 30;
    /// Told whenever more of the reply has come in: 0 to 1, or always 0 when its length isn't known.
    std::function<void(double)> progress{};

    static WebRequest get(std::string url) { return {std::move(url)}; }
    static WebRequest post(std::string url, WebFields form) { return {std::move(url), "POST", {}, std::move(form)}; }

    /// Sends it anew at each subscription and tells the reply, always exactly one: it never fails, as the reply tells
    /// its error. Ending the subscription cancels the request.
    Observable<WebReply> send() const;

    /// Sends it and waits for the reply: for worker threads. `progress` isn't told.
    WebReply sendAndWait() const;

    /// Blocks until all that were sent have their replies, which the next frame tells: for whoever steps frames faster
    /// than a server can answer. False when the seconds didn't suffice.
    static bool awaitAll(double seconds);

    /// From now on none is sent over a connection from before.
    static void distrustConnections();
};

/// A text as part of an address (RFC 3986): all but letters, digits and "-._~" as %XX.
std::string escapeUrl(std::string_view text);
/// The same with "+" for a blank, as forms write it.
std::string escapeForm(std::string_view text);

} // namespace engine
