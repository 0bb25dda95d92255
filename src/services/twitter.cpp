#include "services/twitter.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"

namespace TwitterConnector {

static constexpr struct {
    const char* key;
    std::string Twitter::AccessToken::* field;
} stored[] = {
    {"Twitter_AccessToken_Token", &Twitter::AccessToken::Token},
    {"Twitter_AccessToken_TokenSecret", &Twitter::AccessToken::TokenSecret},
    {"Twitter_AccessToken_UserID", &Twitter::AccessToken::UserID},
    {"Twitter_AccessToken_ScreenName", &Twitter::AccessToken::ScreenName},
};

Twitter::AccessToken Twitter::TokenHolder::AccessToken() {
    Twitter::AccessToken token;
    for (auto [key, field] : stored) token.*field = TQUtil_DataRecorder::loadStringData(key);
    return token;
}

void Twitter::TokenHolder::SetAccessToken(const Twitter::AccessToken& token) {
    for (auto [key, field] : stored) TQUtil_DataRecorder::saveStringData(key, token.*field);
}

} // namespace TwitterConnector
