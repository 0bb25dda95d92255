#pragma once
#include "engine/stream.hpp"

namespace engine {

/// A stream that is told by hand. Who subscribes after its end hears only that; it ends with its holder at the latest.
template <class T = Unit> class Subject : public Observable<T> {
public:
    Subject() : Observable<T>(detail::SourceRef(new detail::Hub)) {}
    Subject(const Subject&) = delete;
    ~Subject() { done(); }

    void next(const T& value = {}) { hub().send(&value); }
    void fail(const Error& error) { hub().fail(error); }
    void done() { hub().done(); }
    /// Does anyone listen?
    bool heard() const { return static_cast<const detail::Hub&>(*this->_source).heard(); }
    /// Takes all listeners away; they hear no end.
    void silence() { hub().silence(); }

protected:
    detail::Hub& hub() { return static_cast<detail::Hub&>(*this->_source); }
};

/// Something that happens once: its value, then the end. Whoever comes later hears the same at once.
template <class T = Unit> class Once : public Observable<T> {
public:
    Once() : Observable<T>(detail::SourceRef(new detail::Hub)) {}
    Once(const Once&) = delete;
    ~Once() { hub().done(); }

    /// Later calls change nothing.
    void tell(const T& value = {}) {
        if (hub().ended()) return;
        hub().greet = [kept = detail::keep<T>(&value)](detail::Link& to) { to.send(kept->value); };
        hub().send(&value);
        hub().done();
    }
    explicit operator bool() const { return bool(hub().greet); }

private:
    detail::Hub& hub() const { return static_cast<detail::Hub&>(*this->_source); }
};

/// A value that tells itself to each new listener at once, and afterwards only when it differs.
/// When a handler sets it anew, those not yet told hear only the newest.
template <class T> class ReactiveProperty : public Subject<T> {
public:
    ReactiveProperty(T value = {}) : _value(std::move(value)) {
        this->hub().newestOnly = true;
        this->hub().greet = [this](detail::Link& to) { to.send(&_value); };
    }
    ~ReactiveProperty() {
        this->done();
        this->hub().greet = {};
    }

    const T& get() const { return _value; }
    operator const T&() const { return _value; }
    ReactiveProperty& operator=(T value) {
        if (!(_value == value)) {
            _value = std::move(value);
            tell();
        }
        return *this;
    }
    /// Tells the value again: something inside it changed.
    void tell() { this->hub().send(&_value); }

private:
    T _value;
};

} // namespace engine
