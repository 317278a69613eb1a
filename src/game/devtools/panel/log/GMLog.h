#pragma once
#include "engine/scene/Entity.h"
#include "game/devtools/panel/log/LogHistory.h"

namespace engine {
class Label;
class RectBox;
class ScrollView;
}  // namespace engine

namespace game {

// The log on the main page of the developer panel. It follows new lines while it is seen.
class GMLog : public engine::Component {
public:
    int limitLog = 20;
    engine::Ref<engine::Label> textGeneration;  // an entry
    engine::Ref<engine::Entity> contentRoot;    // holds them
    engine::Ref<engine::ScrollView> view;
    engine::Ref<engine::Entity> objShowLogNormal;  // what makes way for the full log: the keys
    engine::Ref<engine::RectBox> area;             // reaches down to the horizon, or to the command line
    engine::Ref<engine::Label> layoutText;         // on the key that switches between both lengths
    float fullBottom = 0;                          // above the lower edge of the screen

    void FillToScreen();
    void ShowLogType(bool isFull);
    void ToggleFull() { ShowLogType(!isShowLogFull); }
    void OnLogFilterChange(int value);
    void Clear();
    void SaveLog() const;  // to a dated file in the data folder
    void ShowReporter() const;
    DESCRIBED(GMLog, limitLog, textGeneration, contentRoot, view, objShowLogNormal, area, layoutText, fullBottom,
              ToggleFull, OnLogFilterChange, Clear, SaveLog, ShowReporter)

private:
    void OnEnabled() override { FillToScreen(); }
    void OnFrame() override;

    LogHistory history_;
    LogHistory::Filter logInfo = LogHistory::Filter::VERBOSE;
    bool isShowLogFull = false;
    std::vector<engine::Ref<engine::Label>> entries_;
    engine::Vec2 normalSize_{0};
    int shown_ = -1;  // LogHistory::changes when the list was last drawn
    double drawnAt_ = 0;
};

}  // namespace game
