#pragma once
#include <exception>
#include <string>

/// How a call to the game server went. The client finds 100 to 106, 1001 and 3001 itself; the others are the server's
/// own, and it may send numbers that aren't listed here.
enum class API_ERROR_CODE {
    NO_ERROR = 0,
    WWW_CONNECT_ERROR = 100,
    WWW_TIMEOUT_ERROR = 101,
    WWW_RESPONSE_BLANK_ERROR = 102,
    HEADER_FORMAT_ERROR = 103,
    MESSAGE_ERROR = 104,
    JSON_FORMAT_ERROR = 105,
    SYSTEM_ERROR_MESSAGE = 106,
    R_UNAUTHORIZED = 1001,
    R_OVER_THRESHOLD = 1002,
    R_BAD_STATUS = 1003,
    R_BAD_REQUEST = 1004,
    R_NOT_EXIST_DATA = 1005,
    R_UNKNOWN_FORMAT = 1006,
    R_UNDEFINED_API = 1007,
    R_TIME_OUT = 1008,
    R_ONETIME_TOKEN_TIMEOUT = 1011,
    D_FAIL_TRANSACTION = 2001,
    D_FAIL_QUERY = 2002,
    D_FAIL_SELECT = 2003,
    D_FAIL_UPDATE = 2004,
    D_FAIL_INSERT = 2005,
    D_FAIL_DELETE = 2006,
    D_FAIL_UNIQUE_CONSTRAINT = 2007,
    D_FAIL_GET = 2008,
    D_FAIL_SET = 2009,
    D_FAIL_CLEAR = 2010,
    D_FAIL_REPLACE = 2011,
    D_FAIL_APPEND = 2012,
    D_FAIL_PREPEND = 2013,
    D_FAIL_CONNECTION = 2014,
    A_ACCOUNT_STOP_ERROR = 3000,
    A_MAINTENANCE = 3001,
    A_SHORTAGE_GEM = 3002,
    A_SHORTAGE_POINT = 3003,
    A_SHORTAGE_ITEM = 3004,
    A_OUT_OF_PERIOD = 3005,
    A_INVALID_STATUS = 3006,
    A_OUT_OF_RANGE = 3007,
    A_PVP_NOT_CANCEL = 3100,
    A_PVP_TIMEOUT_FORMATION = 3101,
    A_PVP_TIMEOUT_CHOICE = 3102,
    A_PVP_INVALID_CHOICE = 3103,
    E_EXCEPTION = 9001,
};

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
