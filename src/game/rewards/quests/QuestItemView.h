#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class VisualState;
struct Quest;

// A row that shows one mission, and leads to where it can be done.
class QuestItemView : public engine::Component {
public:
    engine::Ref<VisualState> backgroundState, imageState;
    engine::Ref<engine::Label> textQuestName, textQuestDesc, textCounter;
    engine::Ref<engine::ProgressBar> sliderProgress;
    engine::Ref<engine::Entity> snow, fullEffect;
    engine::Delegate<void(const std::string& description, engine::Entity& beside)> showDesc;

    void Set(std::shared_ptr<Quest> shown);
    void ShowEmpty() const;
    // Celebrates a full mission; to be called when its bar has moved to the end.
    void ShowFull() const;
    void ButtonDirect() const;
    void ShowInfo() const;
    DESCRIBED(QuestItemView, backgroundState, imageState, textQuestName, textQuestDesc, textCounter, sliderProgress,
              snow, fullEffect, ButtonDirect, ShowInfo)

private:
    std::shared_ptr<Quest> quest_;
};

}  // namespace game
