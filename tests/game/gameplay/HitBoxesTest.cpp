#include "game/gameplay/engine/HitBoxes.h"

#include "PlayField.h"
#include "engine/host/ScriptCommands.h"

using namespace game;

// What a test or a feature does not name stays as it is: a tile of no height could not be touched.
TEST_F(PlayField, TouchAreasKeepWhatIsNotServed) {
    using Area = std::pair<long, long>;  // height and offset, in hundredths
    const auto change = [](const char* what, const std::vector<std::string>& words) {
        engine::FindScriptCommand(what)(words);
        HitBoxes boxes;
        boxes.ReadOptions();
        boxes.Calculate(2.5f, 4.8f, 1);
        return Area(std::lround(100 * boxes.forShort.height), std::lround(100 * boxes.forShort.offset));
    };
    EXPECT_EQ(change("abtest", {"AB_HIT_BOX_TILE2", "0", "{'hitbox_side': 1, 'loop_increase': 0}"}), Area(720, 303));
    EXPECT_EQ(change("abtest", {"AB_HIT_BOX_TILE2", "0", "{'loop_increase': 1}"}), Area(760, 320));
    const auto feature = [&](const std::string& config) {
        return change("feature", {"TileColliderSizeConfig", "{'enabled': true, 'config': " + config + "}"});
    };
    EXPECT_EQ(feature("{'OffsetYAddition': 1}"), Area(760, 420));
    EXPECT_EQ(feature("{'SizeYMultiplier': 2, 'OffsetYAddition': 0}"), Area(1520, 320));
}
