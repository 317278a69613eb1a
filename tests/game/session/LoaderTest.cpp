// Whatever goes wrong on the way to a song, the player gets on, and nothing bad is kept.
#include <openssl/evp.h>
#include <openssl/sha.h>

#include "SlowHost.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/sound/Clip.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "engine/web/Web.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/gameplay/engine/ScrollSpeed.h"
#include "game/session/loading/ChangeLoadingSong.h"
#include "game/session/loading/LevelLoader2.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

using namespace game;

namespace {

// No random part goes in, so two calls with the same text and settings give the same bytes, and a
// test can compare a kept file with a second call. The SHA-256 of the key setting is the password
// for PBKDF2, whose 48 bytes split into a 32-byte AES key and a 16-byte start vector.
std::string Enciphered(const std::string& plain) {
    const auto raw = [](const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    const std::string key = engine::TheSettings().Text("charts.key"), salt = engine::TheSettings().Text("charts.salt");
    unsigned char digest[SHA256_DIGEST_LENGTH], secret[48];
    SHA256(raw(key), key.size(), digest);
    // Eight bytes of the salt are read whatever its length, so charts.salt must hold at least
    // eight, and what follows them has no effect.
    PKCS5_PBKDF2_HMAC_SHA1(reinterpret_cast<const char*>(digest), sizeof digest, raw(salt), 8, 1000, sizeof secret,
                           secret);
    // The padding adds 1 to 16 bytes, so a text that already fills its blocks grows by one more:
    // 20 bytes become 32, and 16 bytes become 32 too.
    std::string bytes((plain.size() / 16 + 1) * 16, '\0');
    auto* out = reinterpret_cast<unsigned char*>(bytes.data());
    int length = 0;
    EVP_CIPHER_CTX* cipher = EVP_CIPHER_CTX_new();
    EVP_EncryptInit_ex(cipher, EVP_aes_256_cbc(), nullptr, secret, secret + 32);
    EVP_EncryptUpdate(cipher, out, &length, raw(plain), static_cast<int>(plain.size()));
    // Goes on where the update stopped. Afterwards length holds the size of the tail alone, which
    // is enough because the size of bytes was worked out beforehand.
    EVP_EncryptFinal_ex(cipher, out + length, &length);
    EVP_CIPHER_CTX_free(cipher);
    return bytes;
}

// Puts one test in place of the whole list, so joining a second one leaves the first.
void JoinTest(const char* name, const char* data = "") {
    AbTestModel test;
    test.abName = name;
    test.listData = {data};
    AbtestController::Instance().listAllAbtestModel = {test};
}

// A loader by itself, and all that it says.
struct Loader : SlowHost {
    // The handlers are attached once per fixture and not per load, so a load that reported itself
    // finished twice would show as loaded == 2.
    Loader() {
        loader.OnDownloadSongError += [this](const std::string& error) { errors.push_back(error); };
        loader.OnSongParsed += [this](const NoteList& parsed, const SongPtr&, engine::Ref<engine::Clip> sound) {
            ++loaded;
            notes = parsed;
            clip = sound;
        };
    }
    // Starts a load and returns without waiting, for tests that step through the time themselves.
    // notes and clip keep what the last finished load gave.
    void Begin() {
        errors.clear();
        loaded = 0;
        loader.DownLoadAndCacheSongData(song);
    }
    // Waits for whichever comes first, the notes or a message, so a refused load returns false
    // without using up the waiting time.
    bool Load() {
        Begin();
        EXPECT_TRUE(Until([this] { return loaded > 0 || !errors.empty(); }));
        return loaded == 1;
    }
    // Holds when this was the one message since Begin; the same text said twice fails as well.
    bool Said(const char* text) const { return errors.size() == 1 && errors.front() == LocalizationData::Get(text); }

    LevelLoader2& loader = engine::Create("Loader").Add<LevelLoader2>();
    std::vector<std::string> errors;
    int loaded = 0;
    NoteList notes;
    engine::Ref<engine::Clip> clip;
};

}  // namespace

TEST_F(Loader, ForgetsWhatIsDamagedWhereverItCameFrom) {
    for (const int isNative : {0, 1}) {
        engine::ThePreferences().SetInt("gm_use_superpowered", isNative);
        for (const bool isChart : {true, false}) {
            SCOPED_TRACE(std::to_string(isNative) + (isChart ? " chart" : " sound"));
            // The round before ended with both files stored. A new id makes this a song with
            // nothing kept, so that the damaged download is really asked for.
            song->id += 1;
            const std::string kept = isChart ? song->GetNoteDataName() : song->GetAudioFileName();
            const auto expectRefused = [&] {
                EXPECT_FALSE(Load());
                EXPECT_TRUE(Said(isChart ? "143" : "145"));
                EXPECT_FALSE(engine::TheDataFolder().Has(kept));
            };
            // First the download is the damaged one, and it must not be left in the data folder.
            Serve(isChart ? "tune.mid" : "tune.ogg", "MThd and no more");
            expectRefused();
            // Now the server is sound again and the stored copy is spoilt, so a refusal can come
            // from that copy alone. Refusing also has to remove it, or the load after it would
            // meet the same bytes instead of fetching good ones.
            Serve(isChart ? "tune.mid" : "tune.ogg", isChart ? Chart() : Silence(8));
            engine::TheDataFolder().Write(kept, "rotten");
            expectRefused();
            EXPECT_TRUE(Load());
            EXPECT_TRUE(loader.IsCurrentMidiCached() && loader.IsCurrentAudioExistInLocal());
        }
    }
}

TEST_F(Loader, GivesUpALostConnectionAfterThreeMoreTries) {
    song->urlAudioFile = Slow("tune.ogg");
    Begin();
    ASSERT_TRUE(Until([this] { return Waiting("tune.ogg"); }));
    // Four answers in all: the first try and three more. The check at the top of each round shows
    // that the first three losses are not reported to the player; the message is due after the
    // fourth.
    for (int tries = 0; tries < 4; ++tries) {
        EXPECT_TRUE(errors.empty());
        // 5000 of the 128044 bytes arrive before the connection breaks, so this is a sound cut
        // short and not an empty answer.
        Answer("tune.ogg", Silence(8).substr(0, 5000), "connection reset");
        // Long enough for the loader to ask again, since the next round answers a new request.
        Pass(2.1);
    }
    Pass(40);  // nobody asks for patience afterwards
    EXPECT_TRUE(Said("145"));
    EXPECT_FALSE(loader.IsCurrentAudioExistInLocal());
    EXPECT_EQ(CountOf("get_mp3_fail song_name=Tune reason=connection reset"), 1);
    EXPECT_EQ(CountOf("analytics get_mp3_fail_s3"), 2);

    engine::TheDevice().network = engine::Network::None;  // the chart is here by now, the sound is not
    // Being offline has a message of its own, 140, different from the 145 of a download that broke
    // off.
    EXPECT_FALSE(Load());
    EXPECT_TRUE(Said("140"));
    EXPECT_EQ(CountOf("connection_status_is_disconnected"), 1);
}

TEST_F(Loader, AsksForPatienceOnceAndStillFinishes) {
    song->urlAudioFile = Slow("tune.ogg");
    Begin();
    ASSERT_TRUE(Until([this] { return Waiting("tune.ogg"); }));
    // One unit of a hundred arrives per second, so the download keeps moving and is merely slow.
    Waiting("tune.ogg")->expected = 100;
    for (int second = 0; second < 80; ++second, Pass(1)) {
        // Up to second 33 nothing may have been said, and from 36 on exactly one message. At 34
        // and 35 the size is compared with itself, so either passes and the message may fall on
        // any frame around there. Running on to 79 shows that it is not repeated.
        EXPECT_EQ(errors.size(), second > 35 ? 1 : second < 34 ? 0 : errors.size());
        Waiting("tune.ogg")->received += 1;
    }
    EXPECT_TRUE(Said("loading.slow"));
    Answer("tune.ogg", Silence(8));
    // No Until stands before this check: the load has to be complete by the time Answer returns.
    EXPECT_EQ(loaded, 1);
}

TEST_F(Loader, ANewLoadEndsTheOneBefore) {
    song->urlNoteData = Slow("tune.mid");
    Begin();
    Pass(1);
    engine::Exchange* const first = Waiting("tune.mid");
    // The second load begins while the first still waits for its chart. The first request must
    // then be marked as unwanted, and the answer below belongs to the second.
    Begin();
    Pass(0.1);
    EXPECT_TRUE(first->unwanted);
    Answer("tune.mid", Chart());
    ASSERT_TRUE(Until([this] { return loaded > 0; }));
    // Longer than the 36 seconds within which a slow load asks for patience, so a timer left over
    // from the first load would show up in errors, and a late finish of it in loaded.
    Pass(40);
    EXPECT_EQ(loaded, 1);
    EXPECT_TRUE(errors.empty());
}

TEST_F(Loader, AFullDiskStopsOnlyWhatDoesNotFit) {
    engine::TheDevice().freeStorage = 0;
    EXPECT_FALSE(Load());
    EXPECT_TRUE(Said("loading.noSpace"));
    ExpectCourse({"OverloadHardDisk", "reason=over_load_hard_disk"});
    EXPECT_FALSE(loader.IsCurrentAudioExistInLocal());

    // Unchecked, the writing itself fails; the song is played from memory.
    ConfigManager::Instance().GameConfigs().IS_CHECK_HARDDISK = false;
    const std::filesystem::path place = song->GetLocalAudioFilePath();
    // For a file x.ogg this makes a folder .x.ogg.new with another folder inside it. A writer that
    // first builds its copy under that name can neither open it as a file nor simply delete it.
    std::filesystem::create_directories(place.parent_path() / ("." + place.filename().string() + ".new/stays"));
    ASSERT_TRUE(Load());
    // Writes may still be waiting. Without the flush, a missing file would prove nothing.
    engine::TheFileWriter().Flush();
    EXPECT_FALSE(std::filesystem::exists(song->GetLocalAudioFilePath()));
    EXPECT_FLOAT_EQ(NoctaviaNativeAudio::Instance().GetClipLength(), 8);
    // The same once more with the sound as a clip instead of the native player; the sound was not
    // stored, so it has to be fetched again.
    engine::ThePreferences().SetInt("gm_use_superpowered", 0);
    EXPECT_TRUE(Load());
}

TEST_F(Loader, AFolderInTheSongsPlaceMakesWay) {
    // Each folder has something in it, so removing it takes more than a plain delete, which fails
    // on a folder that is not empty.
    for (const std::string& name : {song->GetAudioFileName(), song->GetNoteDataName()})
        std::filesystem::create_directories(folder + "/" + name + "/inner");
    EXPECT_TRUE(Load());
    engine::TheFileWriter().Flush();
    EXPECT_TRUE(std::filesystem::is_regular_file(folder + "/" + song->GetAudioFileName()));
}

TEST_F(Loader, DecidesWhichWayTheSongSounds) {
    struct Case {
        bool isInTest;
        int forced;
        bool isNative;
    };
    // A forced value of 0 or 1 decides by itself; -1 leaves the choice to the test group, where
    // AB_USE_MIXER2 means not native. So {true, -1} gives a clip, while {true, 1} stays native.
    for (const Case c : {Case{false, -1, true}, {false, 0, false}, {true, -1, false}, {true, 1, true}}) {
        JoinTest(c.isInTest ? "AB_USE_MIXER2" : "AB_OTHER");
        engine::ThePreferences().SetInt("gm_use_superpowered", c.forced);
        // Refers to the clip of the round before without keeping it alive. The second case gives a
        // clip, so in the third round before is set, and it must be empty once the new load is
        // done: two songs are not held at once.
        const engine::Ref<engine::Clip> before = clip;
        ASSERT_TRUE(Load());
        EXPECT_EQ(loader.useSuperpowered(), c.isNative);
        EXPECT_EQ(!clip, c.isNative);
        EXPECT_FALSE(before);
    }
}

TEST_F(Loader, PutsNotesOffByTheLatency) {
    ASSERT_TRUE(Load());
    // Copies the list of pointers, not the notes. The comparison works because the second load
    // makes new notes and leaves these as they were.
    const NoteList before = notes;
    engine::ThePreferences().SetFloat("Audio_Latencyv3.90", 0.05f);
    ASSERT_TRUE(Load());
    EXPECT_FLOAT_EQ(notes.back()->timeAppear, before.back()->timeAppear + 0.05f);
    // The latency moves timeAppear alone; the scaled time, from which the tests work out where a
    // tile belongs, stays.
    EXPECT_EQ(notes.back()->timeAppearScaleApplied, before.back()->timeAppearScaleApplied);
    // The chart's tempo is 500,000 microseconds per beat, and 60,000,000 / 500,000 = 120.
    EXPECT_EQ(GlobalService::Instance().SongBPM, 120);
}

TEST_F(Loader, KnowsAChartByTheNameOfItsFile) {
    // Serve opens a file but makes no folders, so this one has to exist first.
    std::filesystem::create_directory(server + "/encrypted.bin");
    Serve("encrypted.bin/tovbp4.mid", Chart());
    // The folder is called encrypted.bin, yet the plain chart loads: the last part of the address
    // decides how a chart is read, not the whole of it.
    song->urlNoteData = "https://songs.test/encrypted.bin/tovbp4.mid";
    EXPECT_TRUE(Load());
    JoinTest("AB_CHARTWRIGHT");
    EXPECT_FALSE(Load());
    EXPECT_GT(CountOf("type=blueprintv4"), 0);

    // One byte less leaves a length that is no multiple of 16, which AES in this mode cannot
    // decipher.
    Serve("tune.bin", Enciphered(Chart()).substr(1));
    song->urlNoteData = "https://songs.test/tune.bin";
    EXPECT_FALSE(Load());
    EXPECT_EQ(errors.at(0), LocalizationData::Get("143"));
    EXPECT_EQ(CountOf("error=Decrypt: "), 1);
}

TEST_F(Loader, ReadsTheBeatsOfTheOldestChartsAsADistance) {
    MidiWriter writer;
    writer.Track("").Tempo(0, 500'000).Track("Piano");
    for (int i = 0; i < 8; ++i) writer.Notes({{60 + i, 1, i * 480, i * 480 + 40}});
    const auto bytes = writer.Bytes();
    Serve("tune.mid", {bytes.begin(), bytes.end()});
    song->beginDistanceBySecond = 24;
    // The second load starts from whatever the first left in beginDistanceBySecond. It must give
    // the same speed, about 38.2, so a conversion applied on top of an earlier one would fail
    // here.
    for (int play = 0; play < 2; ++play) {
        ASSERT_TRUE(Load());
        ScrollSpeed speed;
        speed.SetBeginSpeed(*song, song->beginDistanceBySecond, 4.8f);
        EXPECT_FLOAT_EQ(speed.Base(), 240 * 15.75f / 1900 * 4.8f * 4);
        EXPECT_EQ(ChartFacts::Latest().TickPerTile, 27);
    }
}

TEST_F(Loader, QueuesLessonsInTheirOwnOrder) {
    for (const NoteDataType kind : {NoteDataType::Slide, NoteDataType::Big_Tile, NoteDataType::Single_Flick}) {
        notes.emplace_back(std::make_shared<NoteData>())->type = kind;
    }
    const GlobalService& session = GlobalService::Instance();
    CheckTutorials(notes);
    // The queue follows neither the size of the numbers nor their reverse, and music_tut ends on
    // the last one queued.
    EXPECT_EQ(session.music_tut_list, std::queue<int>({4, 1, 3}));
    EXPECT_EQ(session.music_tut, 3);
    engine::ThePreferences().SetInt("music_tut_3", 1);
    // Builds the queue anew instead of adding to it: with lesson 3 marked as done, two entries are
    // left and not five.
    CheckTutorials(notes);
    EXPECT_EQ(session.music_tut_list, std::queue<int>({4, 1}));
}

TEST_F(Loader, MakesNotesOfAPlayersOwnSong) {
    song->SetTypes_S(SongTypes::AUTO_GENERATED);
    song->urlAudioFile = "file://" + server + "/own.ogg";
    engine::TheWeb().hosts.AllowFile(server);
    EXPECT_FALSE(Load());
    EXPECT_TRUE(Said("145"));
    // The song needs two things, and each lacks in turn: without the sound the message is 145, and
    // with the sound but no notes it is 788.
    Serve("own.ogg", Silence(8));
    EXPECT_FALSE(Load());
    EXPECT_TRUE(Said("788"));

    engine::TheDataFolder().Write("own.local", R"({"bpm": 100, "duration": 8, "data": [{"timeAppear": 1}]})");
    GlobalService& session = GlobalService::Instance();
    // Both are leftovers in the shared session. Loading has to clear them, or this song would take
    // over the moods and lessons of another.
    session.moodMapListNew = {{1, 2}};  // of the song before
    session.music_tut_list.push(1);
    ASSERT_TRUE(Load());
    EXPECT_FALSE(session.IsMoodChangeAvailable());
    EXPECT_TRUE(session.music_tut_list.empty());
    EXPECT_EQ(notes.size(), 1u);
    // Equals the bpm of 100 times 15.75, the factor that also stands in the speed expected of the
    // oldest charts.
    EXPECT_FLOAT_EQ(song->beginDistanceBySecond, 1575);
    EXPECT_FLOAT_EQ(NoctaviaNativeAudio::Instance().GetClipLength(), 8);
}

// --- with the scene around it

using LoadingScreen = SlowHost;

TEST_F(LoadingScreen, AnEncipheredChartIsPlayedAndKeptAsItCame) {
    Serve("tune_encrypted.mid", Enciphered(Chart()));
    song->urlNoteData = "https://songs.test/tune_encrypted.mid";
    Open();
    ASSERT_TRUE(Until(&Ready));
    // What is stored is the enciphered file, not the readable chart, so a later load has to
    // decipher it again.
    EXPECT_EQ(engine::TheDataFolder().Read(song->GetNoteDataName()), Enciphered(Chart()));
    StartByItself();
    EXPECT_TRUE(Until([] { return TheCounter().perfect == kBeats; }));
}

TEST_F(LoadingScreen, ThePanelFollowsWhatItIsTold) {
    song->urlNoteData = Slow("tune.mid");
    Open();
    ASSERT_TRUE(Until([this] { return Waiting("tune.mid"); }));
    // With the loader switched off, nothing but the calls below reports to the panel.
    engine::TheWorld().FindAny<LevelLoader2>()->Owner().SetActive(false);
    Pass(0.5);
    auto& panel = *engine::TheWorld().FindAny<LoadingInfoPanel>();
    const engine::Task<> loaded = panel.WaitForLoadingProgress();
    const auto& tell = GamePlaySceneController::OnLoadingInfoUpdated();
    // {0} takes the progress. {9} has no value to take and must stay in the text as it is, without
    // upsetting the panel.
    tell(37.5f, "{0} % of {9}", false);
    Pass(2.1);
    EXPECT_EQ(Message(), "37.5 % of {9}");
    // The last argument marks a failure: the bar stays at 0.375 instead of going to 0.8, a retry
    // is offered, and the waiting task stays open.
    tell(80, "lost", true);
    Pass(2.1);
    EXPECT_FLOAT_EQ(panel.loadingBar->Value(), 0.375f);
    EXPECT_TRUE(CanRetry() && !loaded.Done());
    tell(100, "there", false);
    Pass(0.05);
    // The task ends as soon as 100 is told, while the bar is still on its way to full.
    EXPECT_TRUE(loaded.Done() && panel.loadingBar->Value() < 1);
}

TEST_F(LoadingScreen, TheOtherHintComesAfterSoManyLoads) {
    JoinTest("AB_CHANGE_LOADING_SONG", "2|5,6");
    std::vector<int> hints, turns;
    for (int load = 0; load < 4; ++load) {
        Open();
        ASSERT_TRUE(Until(&Ready));
        hints.push_back(engine::TheWorld().FindAny<ChangeLoadingSong>(engine::Inactive::Include)->stateHint->State());
        turns.push_back(engine::ThePreferences().Int("LoadingScreenMainMenuIndex"));
        SceneManager::OpenScene(Scenes::MergeSceneUI_3);
        // The old scene must be gone before the next round, so that each Open counts as a load of
        // its own.
        ASSERT_TRUE(Until([] { return !Controller(); }));
        Frames(30);
    }
    // The 2 before the bar in the test's data is the number of loads with the first hint: two
    // zeros, then the other from the third load on.
    EXPECT_EQ(hints, (std::vector{0, 0, 1, 1}));
    EXPECT_EQ(turns, (std::vector{0, 0, 1, 0}));
}
