#pragma once
#include <string>

namespace TQLib {

/// Who calls the game server: the account store answers.
struct ITQUserInfo {
    /// User id, password and time, encrypted for the server.
    virtual std::string getEncryptUserInfo() = 0;
    /// -1 when there is no account yet.
    virtual int getUserId() = 0;
    virtual std::string getPassword() = 0;
    virtual std::string getAppVersion() = 0;

protected:
    ~ITQUserInfo() = default;
};

} // namespace TQLib
