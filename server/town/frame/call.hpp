#pragma once
#include "core/util/whole_number.hpp"
#include <map>
#include <string>

namespace town {

/// One call, as an endpoint or a web page sees it. All its texts are UTF-8.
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
    /// A field's number; `otherwise` when it wasn't sent or is none.
    int number(const std::string& name, int otherwise = 0) const {
        return wholeNumber((*this)[name]).value_or(otherwise);
    }
    bool has(const std::string& name) const { return fields.contains(name); }
};

} // namespace town
