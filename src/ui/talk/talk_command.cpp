/*
 * Splits a command line at its commas and reads single fields as text, whole number or float,
 * throwing with the whole line in the message.
 */
#include "ui/talk/talk_command.hpp"
#include "core/util/whole_number.hpp"
#include "engine/play/property.hpp"
#include <stdexcept>

TalkCommand::TalkCommand(const std::string& line) : _line(line), _words(1) {
    // Empty fields are kept so that the later ones hold their place: "a,,b" gives three words, and
    // text(1) throws.
    for (char sign : line)
        if (sign == ',')
            _words.emplace_back();
        else
            _words.back() += sign;
}

const std::string& TalkCommand::text(std::size_t field) const {
    if (!has(field) || _words[field].empty()) fail();
    return _words[field];
}

int TalkCommand::whole(std::size_t field) const {
    const auto read = wholeNumber(text(field));
    if (!read) fail();
    return *read;
}

float TalkCommand::number(std::size_t field) const {
    engine::Numbers read;
    if (engine::readNumbers(text(field), read) != 1) fail();
    return read[0];
}

void TalkCommand::fail() const { throw std::invalid_argument("a talk's command can't be read: " + _line); }
