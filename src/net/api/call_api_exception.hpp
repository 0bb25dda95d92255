#pragma once
#include "core/records/api_error_code.hpp"
#include <exception>
#include <string>

/// Every failed call ends with this one.
class CallAPIException : public std::exception {
public:
    explicit CallAPIException(API_ERROR_CODE code) : ErrorCode(code) {}
    CallAPIException(std::string message, API_ERROR_CODE code) : ErrorCode(code), _message(std::move(message)) {}
    CallAPIException(std::string message, std::exception_ptr inner, API_ERROR_CODE code)
        : ErrorCode(code), _message(std::move(message)), _inner(std::move(inner)) {}

    const char* what() const noexcept override { return _message.c_str(); }
    /// What led to it, or none.
    const std::exception_ptr& InnerException() const { return _inner; }

    /// Did an answer come that could be read? If not, nobody knows whether the server did what it was asked.
    bool answered() const { return int(ErrorCode) > 105 || ErrorCode == API_ERROR_CODE::MESSAGE_ERROR; }

    const API_ERROR_CODE ErrorCode;

private:
    std::string _message;
    std::exception_ptr _inner;
};
