#include "core/util/engine_system_console_redirector.hpp"
#include "core/util/jumpable_stack_debug.hpp"
#include <iostream>
#include <utility>

namespace {

/// Collects signs until a line is whole.
class EngineTextWriter : public std::streambuf {
public:
    ~EngineTextWriter() override { std::cout.rdbuf(_before); }

private:
    int overflow(int sign) override {
        if (sign == '\n')
            JumpableStackDebug::Log(std::exchange(_line, {}));
        else if (sign != EOF)
            _line += char(sign);
        return sign;
    }
    std::streambuf* _before = std::cout.rdbuf(this);
    std::string _line;
};

} // namespace

void EngineSystemConsoleRedirector::Redirect() { static EngineTextWriter writer; }
