#pragma once
#include "core/settings/settings_asset.hpp"

/// What the server and everything already stored rely on, and nobody else may know. It ships in
/// `Settings/Secrets.json`; no value stands in the code.
struct Secrets : SettingsAsset<Secrets> {
    static constexpr const char* FileName = "Secrets";
    static constexpr const char* Extention = ".asset";

    std::string SHARED_KEY;         ///< of the text cipher: 32 bytes
    std::string SHARED_IV;          ///< its first vector: 32 bytes
    std::string SHA256_PRIVATE_KEY; ///< of the keyed digest
    std::string fileNamePassword;   ///< salts the names of hashed files
    int bodyXor = -1;               ///< the byte that hides bodies in the in-house format
    std::string dbSecurityPass;     ///< of the local databases; empty: none

    // Of outside services. The client starts without them.
    std::string twitterConsumerKey, twitterConsumerSecret;
    std::string analyticsWriteToken, analyticsReadToken;

    /// Throws `std::runtime_error` that names what is missing. Asked at the start: without these nothing may be
    /// written.
    static const Secrets& Get();

    void read(const nlohmann::ordered_json&);
};
