#include "game/effects/EmotionSystem.h"

#include "engine/motion/animators/Animator.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/effects/Showing.h"

namespace game {
namespace {
struct Emoticon {
    const char *trigger, *logged;
};
constexpr Emoticon kEmoticons[] = {{"Cry", "sad"}, {"Smile", "happy"}, {"Comon", "comeon"}, {"Angry", "angry"}};
}  // namespace

void EmotionSystem::ShowEmotion(EmotionType type, bool isPass) {
    const bool allowed = ABTestManager::ABTestNextEvolution().isUsingEmoticon;
    Show(animator_, allowed);
    if (!allowed) return;
    shownFor_ = 0;
    const Emoticon& emoticon = kEmoticons[static_cast<int>(type)];
    if (animator_) animator_->SetTrigger(emoticon.trigger);
    AnalyticsHelper::LogEmoSent(emoticon.logged);
    if (isPass) emotionComp.CurrentPassCooldown = emotionComp.PassCooldown;
}

void EmotionSystem::ShowDieEmotion() {
    ShowEmotion(EffectChance().Chance(0.5f) ? EmotionType::Angry : EmotionType::Cry, true);
}

void EmotionSystem::UpdateSid(const std::string& sid, int rank) {
    rank_ = rank;
    if (std::exchange(emotionComp.CurrentSid, sid) != sid) emotionComp.RankTimer = 0;
}

void EmotionSystem::Tick() {
    EmotionComponent& e = emotionComp;
    const float delta = engine::TheClock().delta;
    for (float* cooldown : {&e.CurrentPassCooldown, &e.CurrentFirstPlaceCD, &e.CurrentNotFirstPlaceCD}) {
        if (*cooldown > 0) *cooldown -= delta;
    }
    const bool leads = rank_ == 1;
    const float threshold = leads ? e.TimeInFirstPlace : e.TimeNotInFirstPlace;
    float& cooldown = leads ? e.CurrentFirstPlaceCD : e.CurrentNotFirstPlaceCD;
    if (e.RankTimer >= threshold) return;
    e.RankTimer += delta;
    if (e.RankTimer < threshold || cooldown > 0) return;
    ShowEmotion(leads ? EmotionType::Laughing : EmotionType::Comon, false);
    cooldown = leads ? e.FirstPlaceCooldown : e.NotFirstPlaceCooldown;
    e.RankTimer = 0;
}

void EmotionSystem::Tick2() {
    if (!shownFor_ || (*shownFor_ += engine::TheClock().delta) < ShowTime) return;
    shownFor_.reset();
    Show(animator_, false);
}

void Emotes::OnEnabled() {
    Listen(MessageBusType::StopAllEmotes, {*this, [this](const Message&) { Owner().SetActive(false); }});
}

}  // namespace game
