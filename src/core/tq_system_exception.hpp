#pragma once
#include <exception>
#include <string>

/// A failure of the library, with its number: 11xxx start-up data, 12xxx packages, 13xxx resources, 14xxx databases.
class TQSystemException : public std::exception {
public:
    explicit TQSystemException(int errorCode) : ErrorCode(errorCode) {}
    TQSystemException(std::string message, int errorCode) : ErrorCode(errorCode), _message(std::move(message)) {}
    TQSystemException(std::string message, std::exception_ptr inner, int errorCode)
        : ErrorCode(errorCode), _message(std::move(message)), _inner(std::move(inner)) {}

    const char* what() const noexcept override { return _message.c_str(); }
    /// What led to this one, or none.
    const std::exception_ptr& InnerException() const { return _inner; }

    int ErrorCode;

private:
    std::string _message;
    std::exception_ptr _inner;
};
