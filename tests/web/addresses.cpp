/*
 * Checks that values are escaped in the chosen encoding, so that 가 becomes %B0%A1 in CP949, and
 * that With picks ? or & by what the address already has.
 */
#include "web/WebAddress.h"

#include <gtest/gtest.h>

namespace {

TEST(WebAddress, CarriesValuesThatCantLeaveTheirPlace) {
    EXPECT_STREQ(WebAddress("http://host/path").With("name", "홍 길동").With("tel", "02&x=1#/?%+"),
                 "http://host/path?name=%ED%99%8D%20%EA%B8%B8%EB%8F%99&tel=02%26x%3D1%23%2F%3F%25%2B");
    EXPECT_STREQ(WebAddress("http://host/path?a=1", WebEncoding::Cp949).With("b", "가"), "http://host/path?a=1&b=%B0%A1");
    EXPECT_EQ(WebForm().With("id", "").With("text", "a\r\nb").Text(), "id=&text=a%0D%0Ab");
}

}  // namespace
