#pragma once
#include "../TestRun.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/sound/Clip.h"
#include "engine/time/Clock.h"
#include "game/charts/ChartSession.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The real play scene, with songs made up by the test.
struct PlayField : TestRun {
    PlayField() {
        MessageBus::Instance().Initialize();
        Open();
    }
    void Open() {
        engine::TheScenes().Load("GamePlay");
        Frames();
        // The field without the screens and the session around it.
        constexpr std::array kKept{"Field", "Tiles", "Song", "Judge", "Resume"};
        for (engine::Entity* part : engine::TheWorld().Find("GamePlay")->Children()) {
            if (std::find(kKept.begin(), kKept.end(), part->name) == kKept.end()) engine::Destroy(*part);
        }
        engine::TheInput().multiTouchEnabled = true;  // the session had allowed it
        ChartFacts::Latest().TickPerTile = 240;
        TheCounter().Clear();
        song->beginDistanceBySecond = 1900;  // four tiles a second
    }
    static GamePlayCore& Core() { return GamePlayCore::Instance(); }
    static engine::Vec2 OnScreen(engine::Vec3 world) { return engine::Vec2(Core().cam->WorldToScreen(world)); }

    // A short note, at a time and in a lane that it keeps.
    static NotePtr Note(float time, int lane = 0, NoteDataType type = NoteDataType::Single) {
        auto note = std::make_shared<NoteData>();
        note->timeAppear = note->timeAppearScaleApplied = time;
        note->midiTimeOn = static_cast<int>(time * 960);
        note->midiDuration = 200;
        note->laneIndex = lane;
        note->forceLanePos = true;
        note->type = type;
        note->indexTrack = 1;
        return note;
    }
    static NoteList Beats(int count, float apart) {
        NoteList notes;
        for (int i = 0; i < count; ++i) notes.push_back(Note(static_cast<float>(i) * apart, i % 4));
        return notes;
    }

    void Prepare(NoteList notes, double seconds) {
        for (std::size_t i = 0; i < notes.size(); ++i) notes[i]->noteOrder = static_cast<int>(i);
        const std::vector<float> silence(static_cast<std::size_t>(seconds * kRate));
        GamePlayCore::Tiles tiles;
        for (const char* name : theme) {
            const auto tile = engine::TheAssets().Load<engine::Template>(std::string("templates/play/") + name);
            tiles.emplace_back(tile->Root().Get<TileBase>());
        }
        Core().SetTilePrefabs(tiles);
        Core().Setup(song, std::move(notes), engine::Clip::Make(silence, 1, kRate));
    }
    void Play(double length) {
        for (double end = seconds + length; seconds < end;) Frames();
    }

    static constexpr int kRate = 8000;
    std::vector<const char*> theme{"TileShort"};
    std::shared_ptr<ConfigSongDataItem> song = std::make_shared<ConfigSongDataItem>();
};

}  // namespace game
