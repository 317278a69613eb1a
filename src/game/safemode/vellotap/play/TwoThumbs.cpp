#include "game/safemode/vellotap/play/TwoThumbs.h"

#include "engine/host/Device.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/play/GamePlayController.h"

namespace game::vellotap {
namespace {

constexpr float kHalfFrame = 0.008f, kTap = 0.05f, kBetweenBlows = 0.12f;

engine::FingerSource Finger(NoteLane lane) {
    return {engine::FingerSource::Is::Script, lane == NoteLane::Left ? 1 : 2};
}

}  // namespace

void TwoThumbs::Down(NoteLane lane) {
    Up(lane);
    const engine::Device& phone = engine::TheDevice();
    const engine::Vec2 size(phone.width, phone.height);
    engine::TheInput().ReportDown(Finger(lane), size * engine::Vec2(lane == NoteLane::Left ? 0.25f : 0.75f, 0.4f));
    Of(lane).isDown = true;
}
void TwoThumbs::Up(NoteLane lane) {
    if (std::exchange(Of(lane).isDown, false)) engine::TheInput().ReportUp(Finger(lane));
}

void TwoThumbs::Play(const GamePlayController& play, float late) {
    const float now = VellotapCounter::Instance().timePlayed;
    const auto& notes = play.NotesData();
    for (; next < notes.size() && notes[next]->time + late <= now + kHalfFrame; ++next) Hit(*notes[next], late, now);
    for (const NoteLane lane : {NoteLane::Left, NoteLane::Right}) {
        if (now >= Of(lane).upAt) Up(lane);
    }
    if (now < hammerUntil_ && now >= nextBlow_) {
        nextBlow_ = now + kBetweenBlows;
        const NoteLane lane = (blows_++ % 2) != 0 ? NoteLane::Left : NoteLane::Right;
        Down(lane);
        Of(lane).upAt = now + kTap;
    }
}

void TwoThumbs::Hit(const NoteData& note, float late, float now) {
    if (note.isAuto) return;
    if (note.type == NoteType::Rapid) {
        hammerUntil_ = note.time + note.duration;
        nextBlow_ = now;
        return;
    }
    for (const NoteLane lane : {NoteLane::Left, NoteLane::Right}) {
        if (note.type != NoteType::Double && note.lane != lane) continue;
        Down(lane);
        Of(lane).upAt = note.time + late + (note.type == NoteType::Long ? note.duration + 0.1f : kTap);
    }
}

}  // namespace game::vellotap
