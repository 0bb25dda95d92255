#pragma once
#include "engine/object.hpp"

namespace engine {

/// An object tree that is made once from text and copied as often as it is needed.
///
///     Title                     an object
///       + UIPageTitle_Main _labelVersion=@Version speed=2.5
///       Version pos=0,100,0     a child
///         + UILabel text="ver 1"
class Template {
public:
    /// Throws `std::runtime_error` "file:line: what" for what it can't read.
    Template(std::string_view text, std::string file);
    Object* make(Object& parent) const { return _root->copy(parent); }

private:
    std::unique_ptr<Object> _root;
};

} // namespace engine
