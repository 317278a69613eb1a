#pragma once
#include "PlayField.h"
#include "engine/input/Input.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"

namespace game {

// Somebody plays, and remembers what happens.
struct Fingers : PlayField {
    Fingers() {
        Core().OnLoseGame += [this] { ++lost; };
        Core().OnTileHit_Completed += [this](TileBase&) { ++completed; };
        NoteHitPrecisionLogic::OnHitPrecisionDetermined() += [this](int, HitPrecision hit) { hits.push_back(hit); };
    }
    void Begin(NoteList notes) {
        Prepare(std::move(notes), 60);
        ASSERT_TRUE(Core().StartGame());
    }
    // Plays until that time of the song, or until the play is lost.
    void WaitFor(double time) {
        while (Core().elapsedTime < time && !Core().isEnded) Frames();
    }
    // Places are the screen's, so a finger that stays there rises over the field.
    void Down(engine::Vec2 place, int finger = 1) {
        engine::TheInput().ReportDown(Of(finger), place);
        Frames();
    }
    void Move(engine::Vec2 place, int finger = 1) {
        engine::TheInput().ReportMove(Of(finger), place);
        Frames();
    }
    void Up(int finger = 1) {
        engine::TheInput().ReportUp(Of(finger));
        Frames();
    }
    void Tap(engine::Vec2 place) {
        Down(place);
        Up();
    }
    engine::Vec2 OnLine(int lane) const {
        return OnScreen({Core().GetXByLane(lane), Core().perfectLine->Position().y, 0});
    }
    static engine::FingerSource Of(int finger) { return {engine::FingerSource::Is::Script, finger}; }

    // A held note: `length` in seconds.
    static NotePtr Long(float time, float length, int lane = 0, NoteDataType type = NoteDataType::Multi) {
        NotePtr note = Note(time, lane, type);
        note->duration = note->durationScaleApplied = length;
        note->midiDuration = static_cast<int>(length * 960);
        return note;
    }

    int lost = 0, completed = 0;
    std::vector<HitPrecision> hits;
};

}  // namespace game
