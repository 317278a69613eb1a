#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

enum class EmotionType : int { Cry, Laughing, Comon, Angry };

// How long the player's character rests between emoticons, and how long a rank has to last for one; in seconds.
struct EmotionComponent {
    float PassCooldown = 0, FirstPlaceCooldown = 0, NotFirstPlaceCooldown = 0;  // after an emoticon of each kind
    float TimeInFirstPlace = 0, TimeNotInFirstPlace = 0;                        // that a rank must last
    std::string CurrentSid;                                                     // names the situation
    float CurrentPassCooldown = 0, CurrentFirstPlaceCD = 0, CurrentNotFirstPlaceCD = 0;
    float RankTimer = 0;
};

// Lets the player's character laugh, cheer, cry or rage in a ranked play. Its owner calls both ticks every frame.
// Unused in the game.
class EmotionSystem {
public:
    static constexpr float ShowTime = 2;
    EmotionComponent emotionComp;

    EmotionSystem(EmotionComponent settings, engine::Ref<engine::Animator> animator)
        : emotionComp(std::move(settings)), animator_(animator) {}
    void ShowEmotion(EmotionType type, bool isPass);
    void ShowDieEmotion();
    void UpdateSid(const std::string& sid, int rank);
    void Tick();   // the emoticons of ranks
    void Tick2();  // ends what is shown

private:
    engine::Ref<engine::Animator> animator_;  // its object is active while an emoticon plays
    int rank_ = 0;
    std::optional<float> shownFor_;
};

// Hides its object when all emotes are to stop.
class Emotes : public Listener {
public:
    DESCRIBED(Emotes)

private:
    void OnEnabled() override;
};

}  // namespace game
