#pragma once
#include <exception>

/// A call may go well, and its answer still be of no use: a record is absent, a list too short, a number none. The page
/// that trips over it doesn't open, or leaves undone what the player asked for. So that it doesn't seem deaf, he is
/// told.
namespace unusable_answer {

/// An answer has come. He is told once at most for each, however often a page trips over it.
void mayHaveCome();

/// For a page that stays, though the answer has left it nothing to show.
void tell();

/// Something ended with this exception, and nobody caught it.
void tellOf(const std::exception_ptr&);

} // namespace unusable_answer
