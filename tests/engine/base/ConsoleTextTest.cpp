#include "engine/base/text/ConsoleText.h"

#include <gtest/gtest.h>

TEST(ConsoleText, MarksBecomeColours) {
    EXPECT_EQ(engine::ConsoleText("<b><color=#ff0000ff>[ads]</color></b> 1 < 2 <song>", false), "[ads] 1 < 2 <song>");
    EXPECT_EQ(engine::ConsoleText("<b><color=#ff0000>a</color></b>", true),
              "\033[1m\033[38;2;255;96;96ma\033[39m\033[22m");
    EXPECT_EQ(engine::ConsoleText("open <b", true), "open <b");
}
