#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"

namespace engine {
class Dropdown;
class Label;
}  // namespace engine

namespace game {

// A look to try, as the sheet of such looks names it. "N/A" stands for an empty cell.
struct GMCreativeDataItem {
    int themeid = 0;
    std::string themeName, background_0, background_1, background_2, background_3, background_4;
    bool enableMoodChangeTransitionFX = false, enableChorusMoodChange = false;
    std::string tileDefault, longtileDefault, longTileHoldEffectSprite, sliderTilecolor;

    static GMCreativeDataItem ReadData(std::string_view line);
};

// The page that dresses the play in a trial look: tiles and backgrounds come from the web, one by one, and all that
// listen in developer mode put on what has arrived so far. Tiles made later are told, too.
class GMCreative : public engine::Component {
public:
    engine::Ref<engine::Dropdown> themes;
    engine::Ref<engine::Label> message;
    void ReloadCreativeData();
    void OnCreativeOptionValueChange(int index);
    void ApplyCreativeTheme();
    DESCRIBED(GMCreative, themes, message, ReloadCreativeData, OnCreativeOptionValueChange, ApplyCreativeTheme)

private:
    using SpriteField = engine::Ref<engine::Sprite> CreativeThemeChangeEventData::*;
    struct Picture {
        std::string url;
        SpriteField field;
        engine::Vec2 pivot{0.5f};
        engine::Vec4 border{0};
    };
    void OnCreated() override;
    void OnTileSpawnEvent(const Message& spawned);
    engine::Routine DownloadLoadGMCreativeData(std::string url);
    void Fail(const std::string& why);
    void DownloadCreativeAsset(const GMCreativeDataItem& look);
    engine::Routine Download(Picture picture, int apply);
    void Announce() const;

    std::vector<GMCreativeDataItem> creativeData;
    CreativeThemeChangeEventData look_;
    int currentCreativeThemeId = -1;
    int applied_ = 0;  // numbers the looks: pictures of an earlier one come too late
    engine::Started loading_;
    MessageSubscriptions messages_;
};

}  // namespace game
