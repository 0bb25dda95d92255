#pragma once
#include <map>
#include <memory>
#include <string>

struct UIMaskDialogSender;

/// What the calls to the game server need of the application around them. It provides this at its start; a test does in
/// a few lines.
struct APIApplication {
    /// The version of the local databases in use.
    virtual std::string DBVer() = 0;
    /// The navigation's values, which come with every answer.
    virtual void setBaseParam(std::map<std::string, std::string>) = 0;
    /// Begins anew from the boot scene.
    virtual void Restert() = 0;
    /// Opens a system dialog above everything, or queues it. False when that can't be.
    virtual bool openDialog(std::shared_ptr<UIMaskDialogSender>) = 0;

protected:
    ~APIApplication() = default;
};
