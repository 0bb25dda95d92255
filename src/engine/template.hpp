#pragma once
#include "engine/object.hpp"
#include <functional>

namespace engine {

/// An object tree that is made once from text and copied as often as it is needed. Its indentation is the tree:
///
///     # a comment
///     About pos=0,100,0                                  an object, with what differs from the default:
///       + AboutPage _labelVersion=@Version               pos, scale, rot (degrees), active
///       + Credits                                        a component, with its fields
///         - groups name=Music                            a new item in a list field
///           - people name=Ada label=@Version
///       Version                                          a child
///         + UILabel text="ver 1\nof many"                quotes keep blanks; \n, \" and \\ are known in them
///       btOk = PlainButton pos=0,-80,0                   a child made from another template; rows below it write
///         + UIButton clicked=@About.OnClickOk            into its components and children, or add some
///
/// "@Version" is the object of that name; for a component field, its first component that fits, or "@Version:UILabel".
class Template {
public:
    /// Finds another template by its name; none when there is none.
    using Others = std::function<const Template*(std::string_view name)>;

    /// Throws `std::runtime_error` "file:line: what" for what it can't read.
    Template(std::string_view text, std::string file, const Others& others = {});

    Object* make(Object& parent) const { return _root->copy(parent); }
    const Object& root() const { return *_root; }

private:
    std::unique_ptr<Object> _root;
};

} // namespace engine
