#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Json.h"

namespace kestrune {

TEST(Json, WritesBackWhatItRead) {
  // Member order, exact numbers, escapes and 64-bit whole numbers all survive.
  for (const char* text : {
           R"({"b":1,"a":[true,null,{"c":"x\"\\\n\u0001é"}]})",
           R"([9223372036854775807,-9223372036854775808,18446744073709551615,40.0,0.10,1.50e3])",
           R"("text")",
       })
    EXPECT_EQ(Json::Parse(text).value().Write(), text);
}

TEST(Json, RefusesWhatIsNotJson) {
  for (const std::string& text : {std::string(""), std::string("{"), std::string("[1,]"), std::string("{\"a\":}"),
                                  std::string("1 2"), std::string("\xff"), std::string(100000, '[')}) {
    std::string error;
    EXPECT_FALSE(Json::Parse(text, &error)) << text.substr(0, 20);
    EXPECT_NE(error, "");
  }
}

TEST(Json, WritesNumbersInTheirShortestForm) {
  JsonWriter writer;
  writer.BeginList().Value(0.1f).Value(0.1).Value(40.0).Value(-7).Value(std::numeric_limits<double>::quiet_NaN());
  EXPECT_EQ(writer.EndList().Text(), "[0.1,0.1,40.0,-7,null]");
}

TEST(Json, FindsTheLastOfEqualKeysAndConvertsNumbersStrictly) {
  const Json json = Json::Parse(R"({"a":1,"a":2,"half":0.5,"big":3000000000})").value();
  EXPECT_EQ(json["a"].AsNumber<int>(), 2);
  EXPECT_FALSE(json["half"].ToNumber<int>());
  EXPECT_FALSE(json["big"].ToNumber<int>());
  EXPECT_EQ(json["big"].AsNumber<std::int64_t>(), 3000000000);
  EXPECT_TRUE(json["none"].IsNull());
}

}  // namespace kestrune
