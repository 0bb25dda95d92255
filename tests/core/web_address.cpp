/*
 * Pins down that isConfidential accepts https, and plain http just for this machine, judging by
 * the host and not by text elsewhere.
 */
#include "core/util/web_address.hpp"
#include <gtest/gtest.h>

TEST(WebAddress, PasswordsTravelEncryptedOrStayOnThisMachine) {
    for (auto url : {"https://api.example/a", "http://127.0.0.1:8010/a?b", "http://localhost"})
        EXPECT_TRUE(isConfidential(url)) << url;
    for (auto url :
         {"http://api.example/https://", "http://127.0.0.1.example/", "http://127.0.0.1:80@api.example/", ""})
        EXPECT_FALSE(isConfidential(url)) << url;
}
