#pragma once
#include <map>
#include <string>

/// One call, as an endpoint sees it.
struct Call {
    std::multimap<std::string, std::string> fields;
    int player = -1; ///< who calls; -1: nobody yet, or not with his password

    /// A field's text, empty when it wasn't sent. The client adds its own fields behind those of the page, so that the
    /// page's come first.
    const std::string& operator[](const std::string& name) const {
        static const std::string none;
        auto found = fields.lower_bound(name);
        return found == fields.end() || found->first != name ? none : found->second;
    }
    /// The same for what the client adds to every call.
    const std::string& own(const std::string& name) const {
        auto behind = fields.upper_bound(name);
        return behind == fields.begin() || (--behind)->first != name ? (*this)[name] : behind->second;
    }
};
