#pragma once
#include <filesystem>

#include "engine/host/Host.h"
#include "engine/host/Journal.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/safemode/vellotap/play/TwoThumbs.h"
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

    void Down(Lane lane) { thumbs.Down(lane); }
    void Up(Lane lane) { thumbs.Up(lane); }

    // Plays until the song's clock has come so far, or the play is over.
    void PlayTo(float end, float late = 0) {
        while (Play() && Time() < end && IsOpen(game::vellotap::SafeModeSceneName::SafeMode_Vellotap_Gameplay)) {
            if (!Play()->IsPlaying()) return;
            thumbs.Play(*Play(), late);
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
    game::vellotap::TwoThumbs thumbs;
};
