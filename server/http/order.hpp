#pragma once
#include <string>

/// What a tester wants of one answer, in a few words: "json made", "status=500", "code=3002", "stall". A call may bring
/// its own in the field "order".
///
///     json msgpack tqproto   its form; tqproto is the usual one
///     made                   every field with a value of its own, every list with two elements; anyone may call
///     result={"a":1}         this result, its JSON without blanks
///     spoilt=HOW             the town's own result with absurd values: a seed, or a way of spoilt_values.hpp
///     fullest                the town's own result, with the longest names and largest numbers
///     silent stall cut       no answer at all; half of one, and no more; half of one, and the connection is closed
///     status=N garbage blank an HTTP status; a body that is none; no body
///     code=N message         the server's error N; an error with a title and a message
///     maintenance stop       closed for everyone; this account is stopped
///     token=T version=V      a new token; new local databases
class Order {
public:
    Order(std::string words = {}) : _words(" " + std::move(words) + " ") {}

    bool empty() const { return _words.find_first_not_of(' ') == _words.npos; }
    bool has(const std::string& word) const { return _words.find(" " + word + " ") != _words.npos; }
    /// The text behind "NAME=", or `otherwise`.
    std::string value(const std::string& name, std::string otherwise = {}) const {
        auto at = _words.find(" " + name + "=");
        if (at == _words.npos) return otherwise;
        at += name.size() + 2;
        return _words.substr(at, _words.find(' ', at) - at);
    }

private:
    std::string _words;
};
