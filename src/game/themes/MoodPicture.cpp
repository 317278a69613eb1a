/*
 * Turns the number of the current mood into the picture and colour of the renderer beside it.
 * Being enabled, a mood message and a change of skin all lead to Show, which ignores the mood
 * already shown. It prefers the skin's picture to the one loaded from the path, and has FadeOut
 * lay the old one on top before the change.
 */
#include "game/themes/MoodPicture.h"

#include "engine/motion/PictureTweens.h"
#include "engine/scene/Assets.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/themes/core/ThemeSkin.h"

namespace game {
namespace {

constexpr std::string_view kMood = "{mood}";

}  // namespace

// Both messages count: a theme announces its background only after a delay, and a play without one not at all.
void MoodPicture::OnCreated() {
    if (picture.find(kMood) != picture.npos) {
        pictures_.resize(TheMoods().size());
        StartStep(LoadAll());
    }
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &MoodPicture::OnMoodChange});
    MessageBus::Instance().Subscribe(MessageBusType::ChangeSprite, {this, &MoodPicture::OnMoodChange});
    ThemeSkin::OnChanged() += {this, &MoodPicture::OnSkinChanged};
}

void MoodPicture::OnEnabled() { Show(GlobalService::Instance().bgIdxMoodChange); }
void MoodPicture::OnMoodChange(const Message& message) { Show(message.data.Or(0)); }
// Forgetting the mood gets Show past its test for the same mood, and also keeps it from fading.
void MoodPicture::OnSkinChanged() { Show(std::exchange(mood_, -1)); }

engine::Sprite* MoodPicture::OfSkin() const {
    const ThemeSkin* skin = ThemeSkin::Worn();
    if (!skin || pictures_.empty()) return nullptr;
    // The 1 skips the slash: "pictures/{mood}/field/moon" asks the skin for "field/moon".
    return skin->Picture(std::string_view(picture).substr(picture.find(kMood) + kMood.size() + 1));
}

// One a frame, so that the scene need not wait for them.
engine::Routine MoodPicture::LoadAll() {
    for (std::size_t mood = 0; mood < pictures_.size() && !OfSkin(); ++mood) {
        co_await engine::NextFrame();
        Load(mood);
    }
}

engine::Sprite* MoodPicture::Load(std::size_t mood) {
    // Show may have needed this picture before LoadAll came to it.
    if (!pictures_[mood]) {
        std::string path = picture;
        path.replace(path.find(kMood), kMood.size(), TheMoods()[mood].name);
        pictures_[mood] = engine::TheAssets().Keep(engine::NameOf<engine::Sprite>(), path);
    }
    return static_cast<engine::Sprite*>(pictures_[mood].get());
}

void MoodPicture::Show(int mood) {
    if (mood == mood_ || mood < 0 || mood >= std::ssize(TheMoods())) return;
    engine::SpriteRenderer& renderer = *Owner().Get<engine::SpriteRenderer>();
    engine::Sprite* const ofSkin = OfSkin();
    // Must come before the sprite and colour are set, as it copies what the renderer still shows.
    // The first picture has nothing to fade from.
    if (fade > 0 && mood_ >= 0 && !ofSkin) FadeOut(renderer);
    mood_ = mood;
    const auto index = static_cast<std::size_t>(mood);
    if (!pictures_.empty()) renderer.sprite = ofSkin ? ofSkin : Load(index);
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
    // A fade still running from the last change would go on pulling at the new one.
    engine::TheTweens().Kill(*last_);
    engine::FadeTo(*last_, 0, fade);
}

}  // namespace game
