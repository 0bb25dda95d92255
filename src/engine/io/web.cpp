#include "engine/io/web.hpp"
#include "engine/frames.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/web_carrier.hpp"
#include "engine/io/web_worker.hpp"
#include <algorithm>
#include <atomic>
#include <cstring>
#include <curl/curl.h>
#include <memory>

namespace engine {

namespace {

/// No proxy can reach it, and none may hear what is said to it.
bool isThisMachine(const std::string& address) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
    char* name = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), 0) || curl_url_get(url.get(), CURLUPART_HOST, &name, 0))
        return false;
    const std::string host = name;
    curl_free(name);
    return host == "localhost" || host == "[::1]" ||
           (host.starts_with("127.") && host.find_first_not_of("0123456789.") == host.npos);
}

/// When a request last timed out or was given up, or the machine woke, by the real clock; 0 when none of it has
/// happened.
std::atomic<double> lastSilence = 0;
/// When the machine last woke.
std::atomic<double> lastWaking = -9;

/// One request on its way: curl's handle with all that must live as long.
class Transfer {
public:
    explicit Transfer(WebRequest r) : _request(std::move(r)), _easy(curl_easy_init()) { setUp(); }
    Transfer(const Transfer&) = delete;
    ~Transfer() {
        curl_easy_cleanup(_easy);
        curl_mime_free(_parts);
        curl_slist_free_all(_headers);
    }

    CURL* easy() const { return _easy; }
    /// Why the request can't even be sent; empty when it can.
    const std::string& refused() const { return _refused; }

    WebReply reply(CURLcode result) {
        long status = 0;
        char* url = nullptr;
        curl_easy_getinfo(_easy, CURLINFO_RESPONSE_CODE, &status);
        curl_easy_getinfo(_easy, CURLINFO_EFFECTIVE_URL, &url);
        _reply.status = int(status);
        _reply.url = url && *url ? url : _request.url;
        _reply.timedOut = result == CURLE_OPERATION_TIMEDOUT;
        if (_reply.timedOut) lastSilence = realTime();
        if (!_refused.empty())
            _reply.error = _refused;
        else if (result != CURLE_OK)
            _reply.error = *_fault ? _fault : curl_easy_strerror(result);
        else if (status >= (_request.followsRedirections ? 400 : 300))
            _reply.error = _statusText;
        return std::move(_reply);
    }

    void tellProgress() {
        curl_off_t all = 0, here = 0;
        curl_easy_getinfo(_easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &all);
        curl_easy_getinfo(_easy, CURLINFO_SIZE_DOWNLOAD_T, &here);
        if (!_request.progress || here == _told) return;
        _told = here;
        _request.progress(all > 0 ? std::min(1.0, double(here) / double(all)) : 0);
    }

private:
    template <class V> void set(CURLoption option, V value) { curl_easy_setopt(_easy, option, value); }

    void setUp() {
        set(CURLOPT_URL, _request.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, _request.url.starts_with("file:") ? "file" : "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, long(_request.followsRedirections));
        if (isThisMachine(_request.url))
            set(CURLOPT_PROXY, "");
        else if (webBarrier && !_request.url.starts_with("file:"))
            webBarrier(_request.url), _refused = "it would leave this machine";
        set(CURLOPT_MAXREDIRS, 10L);
        set(CURLOPT_ACCEPT_ENCODING, "");
        set(CURLOPT_BUFFERSIZE, 128 * 1024L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L); // else the game stands still until a silent name server is given up
        // With HTTP/2 all would go on sharing a connection that is dead without a word.
        set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
        if (lastSilence) // connections from before it may be as dead, as after a change of networks
            set(CURLOPT_MAXLIFETIME_CONN, std::max(1L, long(realTime() - lastSilence) - 1)); // it counts whole seconds
        if (realTime() - lastWaking < 2) // by whole seconds it can't tell yet which are from before
            set(CURLOPT_FRESH_CONNECT, 1L);
        set(CURLOPT_TIMEOUT_MS, long(_request.timeout * 1000));
        set(CURLOPT_ERRORBUFFER, _fault);
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, &takeBody);
        set(CURLOPT_HEADERDATA, this);
        set(CURLOPT_HEADERFUNCTION, &takeHeader);
        setHeaders();
        setContent();
        if (_request.url.starts_with("file:") && !ownFile()) _refused = "not a file of the application";
    }

    void setHeaders() {
        // No question whether the body is welcome: it costs a second with servers that don't answer it.
        _headers = curl_slist_append(nullptr, "Expect:");
        for (auto& [name, text] : _request.headers) {
            if ((name + text).find_first_of("\r\n") != std::string::npos) _refused = "a header with a line break";
            _headers = curl_slist_append(_headers, (name + (text.empty() ? ";" : ": " + text)).c_str());
        }
        set(CURLOPT_HTTPHEADER, _headers);
    }

    void setContent() {
        if (!_request.parts.empty()) {
            _parts = curl_mime_init(_easy);
            for (auto& p : _request.parts) {
                curl_mimepart* part = curl_mime_addpart(_parts);
                curl_mime_name(part, p.name.c_str());
                curl_mime_data(part, p.data.data(), p.data.size());
                if (!p.fileName.empty()) curl_mime_filename(part, p.fileName.c_str());
                if (!p.contentType.empty()) curl_mime_type(part, p.contentType.c_str());
            }
            set(CURLOPT_MIMEPOST, _parts);
        } else if (_request.method != "GET") {
            if (_request.body.empty())
                for (auto& [name, text] : _request.form)
                    _request.body += (_request.body.empty() ? "" : "&") + escapeForm(name) + "=" + escapeForm(text);
            set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(_request.body.size()));
            set(CURLOPT_POSTFIELDS, _request.body.data());
        }
        if (_request.method != "GET" && _request.method != "POST") set(CURLOPT_CUSTOMREQUEST, _request.method.c_str());
    }

    bool ownFile() const {
        int length = 0;
        std::unique_ptr<char, void (*)(void*)> path(
            curl_easy_unescape(nullptr, _request.url.c_str(), int(_request.url.size()), &length), curl_free);
        std::string_view text(path.get(), std::size_t(length));
        return text.starts_with("file://") && folders().holds(text.substr(7));
    }

    static std::size_t takeBody(char* data, std::size_t, std::size_t size, void* to) {
        auto& t = *static_cast<Transfer*>(to);
        if (t._reply.body.size() + size > t._request.mostBytes) return 0; // which ends the transfer
        t._reply.body.append(data, size);
        return size;
    }

    /// One line of the head. A status line begins a new head: only the last answer's counts.
    static std::size_t takeHeader(char* data, std::size_t, std::size_t size, void* to) {
        auto& t = *static_cast<Transfer*>(to);
        std::string_view line(data, size);
        while (!line.empty() && (line.back() == '\r' || line.back() == '\n')) line.remove_suffix(1);
        if (line.starts_with("HTTP/")) {
            t._reply.headers.clear();
            t._statusText = line.substr(std::min(line.find(' '), line.size() - 1) + 1);
        } else if (auto colon = line.find(':'); colon != line.npos) {
            std::string name(line.substr(0, colon));
            for (char& c : name)
                if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
            auto text = line.substr(colon + 1);
            text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
            t._reply.headers.emplace_back(std::move(name), text);
        }
        return size;
    }

    WebRequest _request;
    WebReply _reply;
    CURL* _easy;
    curl_slist* _headers = nullptr;
    curl_mime* _parts = nullptr;
    char _fault[CURL_ERROR_SIZE] = {};
    std::string _refused, _statusText;
    curl_off_t _told = 0;
};

/// The requests of one thread; `all` are the main thread's. They share connections, and none waits for another: a poll
/// holds its own for long.
class Transfers {
public:
    static Transfers& all() {
        static Transfers one;
        return one;
    }
    Transfers() : _multi(curl_multi_init()) {}
    ~Transfers() { curl_multi_cleanup(_multi); }

    void add(Transfer& t) { curl_multi_add_handle(_multi, t.easy()); }
    void remove(Transfer& t) { curl_multi_remove_handle(_multi, t.easy()); }
    /// Tells how many still run.
    int step() {
        int running = 0;
        curl_multi_perform(_multi, &running);
        return running;
    }
    /// Sleeps until a step has something to do, for a moment at most.
    void doze() { curl_multi_poll(_multi, nullptr, 0, 10, nullptr); }
    /// The result of a transfer that has ended since `step`, with its handle; none when there is no more.
    CURLMsg* ended() {
        int left = 0;
        return curl_multi_info_read(_multi, &left);
    }

private:
    CURLM* _multi;
};

/// A request that was subscribed to. It steps all transfers at the beginning of its frames.
class Sending : public Counted {
public:
    Sending(const WebRequest& request, Out<WebReply> out) : _transfer(request), _out(std::move(out)) {}

    void begin() {
        if (_transfer.refused().empty()) Transfers::all().add(_transfer);
        curl_easy_setopt(_transfer.easy(), CURLOPT_PRIVATE, this);
        _arrivals = _out.frames().arrivals.subscribe(_out.frames(), [this] { step(); });
    }
    void cancel() {
        if (!_answered) lastSilence = realTime(); // given up, perhaps since nothing came
        _arrivals.end();
        Transfers::all().remove(_transfer);
    }

private:
    void step() {
        Rc<Sending> keep(this);
        if (!_transfer.refused().empty()) return end(CURLE_OK);
        Transfers::all().step();
        while (CURLMsg* m = Transfers::all().ended()) {
            Sending* whose = nullptr;
            curl_easy_getinfo(m->easy_handle, CURLINFO_PRIVATE, &whose);
            whose->end(m->data.result);
        }
        if (_arrivals) _transfer.tellProgress();
    }
    void end(CURLcode result) {
        Rc<Sending> keep(this);
        _transfer.tellProgress();
        if (!_arrivals) return; // cancelled by who heard the progress
        _answered = true;
        _out(_transfer.reply(result));
        _out.done();
    }

    Transfer _transfer;
    Out<WebReply> _out;
    Subscription _arrivals;
    bool _answered = false;
};

std::string escape(std::string_view text, bool blankAsPlus) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (unsigned char c : text)
        if ((c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c && std::strchr("-._~", c)))
            escaped += char(c);
        else if (c == ' ' && blankAsPlus)
            escaped += '+';
        else
            escaped += {'%', digits[c >> 4], digits[c & 15]};
    return escaped;
}

} // namespace

Observable<WebReply> (*webCarrier)(const WebRequest&) = nullptr;
void (*webBarrier)(const std::string&) = nullptr;

Observable<WebReply> WebRequest::send() const {
    if (webCarrier) return webCarrier(*this);
    return produce<WebReply>([request = *this](Out<WebReply> out) {
        Rc<Sending> sending(new Sending(request, std::move(out)));
        sending->begin();
        return [sending] { sending->cancel(); };
    });
}

WebReply WebRequest::sendAndWait() const {
    Transfer transfer(*this);
    return transfer.reply(transfer.refused().empty() ? curl_easy_perform(transfer.easy()) : CURLE_OK);
}

WebReply sendUnlessStopped(const WebRequest& request, std::stop_token stop) {
    Transfer transfer(request);
    if (!transfer.refused().empty()) return transfer.reply(CURLE_OK);
    Transfers own;
    own.add(transfer);
    while (own.step() && !stop.stop_requested()) own.doze();
    const CURLMsg* end = own.ended();
    const CURLcode result = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
    own.remove(transfer);
    return transfer.reply(result);
}

bool WebRequest::awaitAll(double seconds) {
    for (const double end = realTime() + seconds; Transfers::all().step(); Transfers::all().doze())
        if (realTime() >= end) return false;
    return true;
}

void WebRequest::distrustConnections() { lastSilence = lastWaking = realTime(); }

const std::string* WebReply::header(std::string_view name) const {
    for (auto& [n, text] : headers)
        if (n == name) return &text;
    return nullptr;
}

std::string escapeUrl(std::string_view text) { return escape(text, false); }
std::string escapeForm(std::string_view text) { return escape(text, true); }

} // namespace engine
