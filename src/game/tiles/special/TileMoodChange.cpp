/*
 * Shows a note's mood as a picture and, when a tap is accepted, announces that mood on the message
 * bus. A created tile stays invisible until Setup gives it a note. Hit leaves the decision to
 * TileBase and goes on to OnTap only when isHit is set. Hiding sets alpha to zero and leaves the
 * tile's own entity as it is.
 */
#include "game/tiles/special/TileMoodChange.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileMoodChange::OnCreated() {
    TileBase::OnCreated();
    SetVisible(false);
}

void TileMoodChange::Setup(const NotePtr& note, const Place& place) {
    TileBase::Setup(note, place);
    // A negative mood becomes a huge index here, so it fails the check like one past the end and
    // the old picture stays.
    if (const auto mood = static_cast<std::size_t>(Mood()); mood < _looks.size()) sprite->sprite = _looks[mood];
    SetSize(place.sizeX, place.sizeY);
    Owner().SetPosition({startX, startY, Position().z});
    engine::TheTweens().Kill(*sprite);
    SetVisible(true);
    if (!_centerSprite) return;
    // Read after SetSize, which stretches the frame; a height of 3 puts the centre at 1.5.
    const float height = _frame ? _frame->WorldBounds().Size().y : GetSizeRender().y;
    _centerSprite->Owner().SetLocalPosition({0, height / 2, 0});
}

void TileMoodChange::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    TovHelpers::SetSize(*sprite, sizeX, sizeY);
    if (_frame) TovHelpers::SetSize(*_frame, sizeX, sizeY);
}

void TileMoodChange::SetVisible(bool visible) const {
    for (const auto& part : {sprite, _frame, _centerSprite}) {
        if (part) part->color.a = visible ? 1 : 0;
    }
    if (_appearParticleEffect) _appearParticleEffect->Owner().SetActive(visible);
}

void TileMoodChange::Hit(Vec3 worldPosition) {
    TileBase::Hit(worldPosition);
    if (!isHit) return;
    OnTap();
    OnHitCompleted();
}

int TileMoodChange::Mood() const { return MoodCodeOf(*noteData).value_or(0); }

void TileMoodChange::OnTap() {
    constexpr float kQuieterThanSong = -2;  // decibels
    const int mood = Mood();
    MessageBus::Announce({MessageBusType::MoodChange, mood});
    SetVisible(false);
    const MoodChangeTapAudioData* sound = SoundOfMood(_tapSFXDict, mood);
    if (sound) sound->PlayAt(SongMoods::Instance().CurrengSongAVGdB() + kQuieterThanSong);
}

}  // namespace game
