#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class VisualState;
struct Message;
struct lblChartData;

// Sets how large a row's button is to the touch, as a test says.
void ShowTouchZone(VisualState* zone);

// Plays a row's song to try it out, inside a ring that runs down.
class PreviewButton : public engine::Component {
public:
    engine::Ref<engine::Entity> idle, playing;
    engine::Ref<engine::Image> ring;

    void Show(SongPtr song);  // one without a preview hides the button
    void PlayPreview() const;
    DESCRIBED(PreviewButton, idle, playing, ring, PlayPreview)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Follow(const Message& message = {});

    SongPtr song_;
    MessageSubscriptions messages_;
};

// Says "HOT" or "NEW" of a song, and otherwise is hidden.
class SongStatusBanner : public engine::Component {
public:
    engine::Ref<engine::Label> label;
    engine::Color newName, hotName;

    void Show(const std::string& status);
    DESCRIBED(SongStatusBanner, label, newName, hotName)
};

// The instrument that a song is for; hidden for one of none.
class InstrumentIcon : public engine::Component {
public:
    std::vector<engine::Ref<engine::Sprite>> instruments;  // piano, band, guitar
    engine::Color normalColor, premiumColor;

    void Show(int category, bool isPremium, bool isLocked);
    DESCRIBED(InstrumentIcon, instruments, normalColor, premiumColor)
};

// A song's place in the chart, and how that has changed.
class ItemChartControll : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> lStatus;  // new, up, down, unchanged
    engine::Ref<engine::Image> imgRank;
    std::vector<engine::Ref<engine::Sprite>> listImgRank;  // the last one stands for all further ranks
    engine::Ref<engine::Label> lblRank;

    void SetData(const ChartDataParseItem& data);
    DESCRIBED(ItemChartControll, lStatus, imgRank, listImgRank, lblRank)
};
using ItemChartControllUGUI = ItemChartControll;

// The row above the chart, with its date, or the one below it.
class ChartLabelRow : public ItemInSongList {
public:
    engine::Ref<engine::Entity> top, bottom;
    engine::Ref<engine::Label> lbltop;

    void SetUp(const lblChartData& data);
    DESCRIBED(ChartLabelRow, top, bottom, lbltop)
};

// A sparkle that turns, grows and shrinks, again and again, each time after another pause.
class StarSparkle : public engine::Component {
public:
    float duration = 0.5f, scaleTo = 1.5f;
    DESCRIBED(StarSparkle, duration, scaleTo)

private:
    void OnEnabled() override { startEffect(); }
    void OnDisabled() override { cycle_.Kill(); }
    void startEffect();
    engine::Tween cycle_;
};

// One that keeps its pause, and turns on from where it was.
class RotateEffect : public engine::Component {
public:
    float rotateSpeed = 1, scaleTo = 1, scaleSpeed = 1;

    void ResetEffect();
    DESCRIBED(RotateEffect, rotateSpeed, scaleTo, scaleSpeed)

private:
    void OnEnabled() override { ResetEffect(); }
    void OnFrame() override;
    float scale_ = 0, angle_ = 0, direction_ = 1, delay_ = 0, timer_ = 0;
};

}  // namespace game
