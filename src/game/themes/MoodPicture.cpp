#include "game/themes/MoodPicture.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Assets.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/themes/Moods.h"

namespace game {
namespace {

constexpr std::string_view kMood = "{mood}";

}  // namespace

void MoodPicture::OnCreated() {
    if (picture.find(kMood) != picture.npos) {
        pictures_.resize(TheMoods().size());
        StartStep(LoadAll());
    }
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &MoodPicture::OnMoodChange});
}

void MoodPicture::OnDestroyed() {
    MessageBus::Instance().Unsubscribe(MessageBusType::MoodChange, {this, &MoodPicture::OnMoodChange});
}

void MoodPicture::OnEnabled() { Show(GlobalService::Instance().bgIdxMoodChange); }

void MoodPicture::OnMoodChange(const Message& message) { Show(message.data.Or(0)); }

// One a frame, so that the scene need not wait for them.
engine::Routine MoodPicture::LoadAll() {
    for (std::size_t mood = 0; mood < pictures_.size(); ++mood) {
        co_await engine::NextFrame();
        Load(mood);
    }
}

void MoodPicture::Load(std::size_t mood) {
    if (pictures_[mood]) return;
    std::string path = picture;
    path.replace(path.find(kMood), kMood.size(), TheMoods()[mood].name);
    pictures_[mood] = engine::TheAssets().Load<engine::Sprite>(path);
}

void MoodPicture::Show(int mood) {
    if (mood == mood_ || mood < 0 || static_cast<std::size_t>(mood) >= TheMoods().size()) return;
    engine::SpriteRenderer& renderer = *Owner().Get<engine::SpriteRenderer>();
    if (fade > 0 && mood_ >= 0) FadeOut(renderer);
    mood_ = mood;
    if (isBackground) GlobalService::Instance().bgIdxMoodChange = mood;
    const auto index = static_cast<std::size_t>(mood);
    if (!pictures_.empty()) {
        Load(index);
        renderer.sprite = pictures_[index];
    }
    if (takesRim) renderer.color = TheMoods()[index].rim.WithAlpha(renderer.color.a);
}

// The last picture lies over the new one for a while.
void MoodPicture::FadeOut(engine::SpriteRenderer& renderer) {
    if (!last_) {
        engine::Entity& object = engine::Create("Last", &Owner());
        object.SetLocalPosition({0, 0, -0.001f});
        last_ = object.Add<engine::SpriteRenderer>();
        last_->sortingOrder = renderer.sortingOrder;
    }
    last_->sprite = renderer.sprite;
    last_->color = renderer.color;
    engine::TheTweens().Kill(*last_);
    const engine::Ref<engine::SpriteRenderer> last = last_;
    engine::TweenOf<float>(
        *last_, [last] { return last->color.a; }, [last](const float& a) { last->color.a = a; }, 0, fade);
}

}  // namespace game
