#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/ui/transitions/SV_TransitionView.h"

namespace game {

// What the clouds are made of. Places are units of the lake: ten of them are the screen's height.
class LavaQuestClouds : public engine::Component {
public:
    engine::Ref<engine::Entity> _cloudR, _cloudL, _plane;
    std::vector<engine::Ref<engine::Entity>> _cloudRAssets, _cloudLAssets;  // three on each side
    DESCRIBED(LavaQuestClouds, _cloudR, _cloudL, _plane, _cloudRAssets, _cloudLAssets)
};

// Clouds close from both sides, a paper plane crosses, and they open again. Behind them the scene changes. Its pictures
// are there only as long as it is seen.
class LavaQuestTransition : public SV_TransitionView {
public:
    std::string _content = "templates/lavaquest/Clouds";
    float _delayBetweenStages = 1.5f;

    engine::Task<> ShowAsync() override;
    engine::Task<> HideAsync() override;
    DESCRIBED(LavaQuestTransition, _content, _delayBetweenStages)

private:
    void Close(const LavaQuestClouds& clouds);
    void Sway(const LavaQuestClouds& clouds);
    void Open(const LavaQuestClouds& clouds);
    void Move(engine::Tween tween);

    std::vector<engine::Tween> _tweens;
    engine::Ref<engine::Entity> _shown;
    int _shows = 0;  // counts the transitions: an older one must not hide the clouds of a newer
};

}  // namespace game
