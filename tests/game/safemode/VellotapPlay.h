#pragma once
#include <filesystem>

#include "engine/host/Host.h"
#include "engine/host/Journal.h"
#include "engine/input/Input.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/safemode/vellotap/play/UIGamePlay.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

// The whole game without a window, and a player with two thumbs who hits every note so many seconds late.
struct VellotapPlay {
    using Lane = game::vellotap::NoteLane;
    using Type = game::vellotap::NoteType;

    VellotapPlay() : host({.headless = true, .scene = "Empty", .data = data.path}) {
        engine::TheJournal().Keep();
        host.Step();
    }

    template <class F>
    bool Until(F done, double seconds = 20) {
        for (double past = 0; past < seconds; past += engine::Host::kFrame) {
            if (done()) return true;
            host.Step();
        }
        return done();
    }
    static game::vellotap::GamePlayController* Play() {
        return engine::TheWorld().FindAny<game::vellotap::GamePlayController>();
    }
    static float Time() { return game::vellotap::VellotapCounter::Instance().timePlayed; }
    bool Open(const std::string& song) {
        game::safemode::SmallGames::Open("vellotap", song);
        return Until([] { return Play() && Play()->IsPlaying(); });
    }
    static bool IsOpen(game::vellotap::SafeModeSceneName scene) { return game::vellotap::SceneLoader::IsOpen(scene); }

    void Down(Lane lane) {
        Up(lane);
        engine::TheInput().ReportDown(Finger(lane), {lane == Lane::Left ? 270.0f : 810.0f, 900});
        isDown[Index(lane)] = true;
    }
    void Up(Lane lane) {
        if (std::exchange(isDown[Index(lane)], false)) engine::TheInput().ReportUp(Finger(lane));
    }

    // Plays until the song's clock has come so far, or the play is over.
    void PlayTo(float end, float late = 0) {
        while (Play() && Time() < end && IsOpen(game::vellotap::SafeModeSceneName::SafeMode_Vellotap_Gameplay)) {
            if (!Play()->IsPlaying()) return;
            for (; next < Play()->NotesData().size() && Play()->NotesData()[next]->time + late <= Time() + 0.008f;
                 ++next)
                Hit(*Play()->NotesData()[next], late);
            for (const Lane lane : {Lane::Left, Lane::Right}) {
                if (isDown[Index(lane)] && Time() >= upAt[Index(lane)]) Up(lane);
            }
            if (Time() < hammerUntil && Time() >= nextBlow) {
                nextBlow = Time() + 0.12f;
                const Lane lane = (blows++ % 2) != 0 ? Lane::Left : Lane::Right;
                Down(lane);
                upAt[Index(lane)] = Time() + 0.05f;
            }
            host.Step();
        }
    }

    struct Folder {
        Folder() {
            char place[] = "/tmp/vellotapXXXXXX";
            path = mkdtemp(place);
        }
        ~Folder() { std::filesystem::remove_all(path); }
        std::string path;
    } data;  // outlives the host, which writes into it to the end
    engine::Host host;
    std::size_t next = 0;  // note

private:
    static std::size_t Index(Lane lane) { return static_cast<std::size_t>(lane); }
    static engine::FingerSource Finger(Lane lane) {
        return {engine::FingerSource::Is::Script, lane == Lane::Left ? 1 : 2};
    }
    void Hit(const game::vellotap::NoteData& note, float late) {
        if (note.isAuto) return;
        if (note.type == Type::Rapid) {
            hammerUntil = note.time + note.duration;
            nextBlow = Time();
            return;
        }
        for (const Lane lane : {Lane::Left, Lane::Right}) {
            if (note.type != Type::Double && note.lane != lane) continue;
            Down(lane);
            upAt[Index(lane)] = note.time + late + (note.type == Type::Long ? note.duration + 0.1f : 0.05f);
        }
    }
    std::array<bool, 2> isDown{};
    std::array<float, 2> upAt{};
    float hammerUntil = 0, nextBlow = 0;
    int blows = 0;
};
