// Music, previews and songs, judged by what comes out of the mixer: each song of these tests is one tone.
#include <complex>
#include <numbers>
#include <thread>

#include "SlowHost.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/AudioScript.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/table/ConfigSongData.h"
#include "platform/audio/AudioOutputs.h"

using namespace game;

namespace {

// In the 0.1 s that Heard records, 800 Hz makes 80 whole turns and 1080 Hz makes 108, so neither
// tone counts towards the other. The same goes for 1000 Hz, which is A played at 5/4 of its speed.
constexpr int A = 800, B = 1080;  // in hertz, off the notes of the idle track; their ids, too
// Two tones at full volume reach 0.8 together, so they stay below the limit of 1 and are not
// clipped.
constexpr float kLoud = 0.4f;

// Two seconds: few enough to be decoded at once.
std::string Tone(int hertz) {
    std::string file = Silence(2);
    for (int i = 0; i < 2 * kRate; ++i) {
        const auto sample =
            static_cast<std::int16_t>(32767 * kLoud * std::sin(2 * std::numbers::pi * hertz * i / kRate));
        // The samples follow the 44 bytes of the WAV header, two bytes each, on one channel.
        std::memcpy(file.data() + 44 + 2 * i, &sample, 2);
    }
    return file;
}
std::string FileOf(int hertz) { return std::to_string(hertz) + ".wav"; }

struct WhileListening : SlowHost {
    WhileListening() {
        // Lets the work begun at the start finish first, so it is not mixed up with the requests
        // of a test.
        Until([] { return !engine::Errand::UnderWay(); });
        for (const MessageBusType type : {MessageBusType::OnStopPreview, MessageBusType::OnProgressPreview,
                                          MessageBusType::OnPlayPreview, MessageBusType::FailToLoadPreview}) {
            // Keeps what each message carried, in order and by type. Tests count the entries or
            // read the last one.
            MessageBus::Instance().Subscribe(type,
                                             [this, type](const game::Message& m) { told[type].push_back(m.data); });
        }
    }
    // The song and its preview share one address, so a single answer serves whichever of the two
    // was asked for.
    static SongPtr SongOf(int hertz) {
        const auto made = std::make_shared<ConfigSongDataItem>();
        made->id = hertz;
        made->songName = "Tone " + std::to_string(hertz);
        made->urlAudioFile = made->urlPreview = Slow(FileOf(hertz));
        return made;
    }
    void Arrives(int hertz) {
        Answer(FileOf(hertz), Tone(hertz));
        BeOpened();
    }
    void BeOpened() {  // by a worker, once the request was looked at
        Pass(0.11);
        // A real pause: the worker has a thread of its own, which does not run by the time that
        // Pass lets go by.
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        Pass(0.05);
    }
    // The clip is named after its file, and it is by this name that StopLoopingSound finds it.
    static engine::Clip* ClipOf(int hertz) {
        const std::string file = Tone(hertz);
        return engine::Clip::Decode({file.begin(), file.end()}, FileOf(hertz));
    }

    // The volume at which that tone is played in the next moment, to a tenth.
    float Heard(int hertz) {
        // Takes 0.14 s of playing time with each call, which counts in tests that measure fades.
        // The first 0.04 s let what was just asked for take effect before the recording starts.
        const std::string path = folder + "/heard.wav";
        Pass(0.04);
        engine::TheSound().Record(path);
        Pass(0.1);
        engine::TheSound().StopRecording();
        const std::vector<float> stereo = engine::Clip::FromFile(path)->ReadSamples();
        const std::size_t frames = stereo.size() / 2;
        std::complex<double> sum;
        for (std::size_t i = 0; i < frames; ++i) {
            const double angle = 2 * std::numbers::pi * hertz * static_cast<double>(i) / engine::kSoundRate;
            // Turns the left channel against the wanted frequency, so that only this tone adds up
            // and others cancel out. The length of the sum does not depend on where in its wave
            // the tone began.
            sum += std::polar(1.0, angle) * static_cast<double>(stereo[i * 2]);
        }
        // A tone of amplitude x gives a mean of x / 2. At half volume x is 0.2, the mean 0.1, and
        // 20 * 0.1 / 0.4 = 5, which divided by 10 is 0.5.
        return static_cast<float>(std::round(20 * std::abs(sum) / static_cast<double>(frames) / kLoud) / 10);
    }

    AudioEffectManager& sound = AudioEffectManager::Instance();
    PlaySongPreviewManager& previews = PlaySongPreviewManager::Instance();
    const SongPtr a = SongOf(A), b = SongOf(B);
    std::map<MessageBusType, std::vector<engine::Any>> told;
};

}  // namespace

// --- music

TEST_F(WhileListening, OnlyTheMusicAskedForLastIsPlayed) {
    sound.PlayDelayBG(a);
    sound.PlayDelayBG(b);
    // The files come in the wrong order on purpose: A is late and must not replace B. Music plays
    // at half volume, hence 0.5.
    Arrives(B);
    Arrives(A);
    EXPECT_EQ(Heard(A), 0);
    EXPECT_EQ(Heard(B), 0.5f);
    EXPECT_TRUE(previews.IsSongPlaying(B, ""));

    sound.PlayDelayBG(a);  // from the device, but not before the next frame
    sound.PlayDelayBG(b);  // which is at hand
    ASSERT_TRUE(Until([] { return !engine::Errand::UnderWay(); }));
    EXPECT_EQ(Heard(A), 0);
    EXPECT_EQ(Heard(B), 0.5f);
}

TEST_F(WhileListening, MusicComesByWayOfPreviewsInThatTest) {
    AbTestModel test;
    test.abName = "AB_REPLACE_BG_MUSIC";
    test.listData = {"preview"};
    AbtestController::Instance().listAllAbtestModel = {test};
    sound.PlayDelayBG(a);
    sound.PlayDelayBG(b);
    Arrives(A);
    // The first song's file has arrived, but the later request still stands.
    EXPECT_EQ(sound.BackgroundSong(), b);
    // The preview of B fails, after which the same file is asked for again as the full song. That
    // is why B is answered twice.
    Answer(FileOf(B), "", "connection reset");
    Arrives(B);  // as the full song
    EXPECT_EQ(Heard(A), 0);
    EXPECT_EQ(Heard(B), 0.5f);
}

TEST_F(WhileListening, MutedMusicFadesAndComesBack) {
    GlobalService::Instance().SetCurrentSongPlay(a);
    // Without a song given, the current one is taken, so A is what gets requested.
    sound.PlayBGwithCache(nullptr, 0);
    Pass(0.1);
    Arrives(A);
    sound.MuteBGSound(true);
    Pass(0.3);
    // Measured in the middle of the fade, so anything from about 0.1 to 0.3 will do.
    EXPECT_NEAR(Heard(A), 0.2f, 0.11f);
    Pass(0.7);
    // Asking for music while it is muted must not make it heard; only the unmuting below does.
    sound.PlayDelayBG(a);
    EXPECT_EQ(Heard(A), 0);
    sound.MuteBGSound(false);
    EXPECT_EQ(Heard(A), 0.5f);

    // Not for a player who has switched it off.
    engine::ThePreferences().SetBool("soundbackground", false);
    sound.MuteBGSound(true);
    Pass(1.1);
    sound.MuteBGSound(false);
    EXPECT_EQ(Heard(A), 0);
}

TEST_F(WhileListening, TheIntroIsWaitedForAndHasASubstitute) {
    const auto songs = std::make_shared<ConfigSongData>();
    songs->SetData({a});
    songs->OnDataLoaded();
    ConfigManager::Instance().SetConfigSongData(songs);
    engine::TheSettings().Set("sound.intro_song", std::to_string(A));
    sound.StopBG(false);
    sound.PlaySoundIntro();
    sound.PlayBG(b, 0);
    Pass(2);
    // While the intro is awaited, the other music is not even requested.
    EXPECT_FALSE(Waiting(FileOf(B)));
    Arrives(A);
    EXPECT_TRUE(Until([this] { return Heard(A) == 0.5f; }, 300));  // once a worker has opened it
    sound.PlayDelayBG(b);
    Arrives(B);  // the intro takes no song's place

    NextRun();  // offline, the song offered is not on the device, but the usual one is by now
    engine::TheDevice().network = engine::Network::None;
    ConfigManager::Instance().SetConfigSongData(songs);
    // The song offered has an id that is not in the table, so the one from the settings has to
    // step in.
    ConfigManager::Instance().GameConfigsFrb().introSongIds = {"404"};
    engine::TheSettings().Set("sound.intro_song", std::to_string(A));
    // Managers are taken from Instance() again after NextRun, because the references of the
    // fixture were bound in the run before.
    AudioEffectManager::Instance().PreloadIntroSong();
    AudioEffectManager::Instance().PlaySoundIntro();
    EXPECT_TRUE(Until([this] { return Heard(A) == 0.5f; }, 300));
}

TEST_F(WhileListening, APartysTrackIsFetchedOnce) {
    Serve("party.wav", Tone(A));
    for (const bool isServed : {true, false}) {
        NextRun();
        // In the second pass the host leads nowhere, so the track can only come from the device,
        // where the first pass left it.
        if (isServed) engine::TheWeb().hosts.Set("songs.test", server);
        engine::ThePreferences().SetText("Party_LoadingBGMUrl", "https://songs.test/party.wav");
        // Asking for the instance is enough to start the loading track.
        AudioEffectManager::Instance();
        Frames();
        ASSERT_TRUE(Until([] { return !engine::Errand::UnderWay(); }));
        EXPECT_EQ(Heard(A), 0.5f);
    }
}

// --- short sounds

TEST_F(WhileListening, EffectsKeepTheirOwnVolume) {
    sound.StopBG(false);
    sound.SetVolumeEffect(0.2f, true);
    sound.PlaySound(ClipOf(A), 1, true);
    sound.PlaySound2(ClipOf(B), 0.7f);
    // The volume for effects applies to PlaySound, while PlaySound2 keeps to the one it was given.
    EXPECT_EQ(Heard(A), 0.2f);
    EXPECT_EQ(Heard(B), 0.7f);
    // Longer than the two seconds of the clip, so A is heard only because it loops.
    Pass(3);
    EXPECT_EQ(Heard(A), 0.2f);
    sound.StopLoopingSound(FileOf(A));
    EXPECT_EQ(Heard(A), 0);

    sound.PlaySoundOneShot(ClipOf(A), 0.8f, 1, FadeAudioData{0.5f, 0});  // on the source that was so quiet
    EXPECT_EQ(Heard(A), 0.8f);
    // The next recording begins about 1.9 s into a clip of two seconds, so the silence is the work
    // of the fade and not the clip's end.
    Pass(1.7);
    EXPECT_EQ(Heard(A), 0);
}

// --- previews

TEST_F(WhileListening, APreviewLoopsInPlaceOfTheMusicWhichThenReturns) {
    GlobalService::Instance().SetCurrentSongPlay(b);
    sound.PlayDelayBG(nullptr);
    Arrives(B);
    told.clear();
    previews.PlayPreview(a);
    // One of four bytes has come, which has to be told as a progress of 0.25.
    Waiting(FileOf(A))->expected = 4;
    Waiting(FileOf(A))->received = 1;
    Pass(0.1);
    EXPECT_EQ(told[MessageBusType::OnStopPreview].size(), 1u);
    EXPECT_EQ(told[MessageBusType::OnProgressPreview].back().Or(PreviewTypeCallBack()).progress, 0.25f);
    Arrives(A);
    // More than one turn of the two-second clip. The preview goes on, yet its start is told and
    // logged only once.
    Pass(3);
    EXPECT_EQ(told[MessageBusType::OnPlayPreview].size(), 1u);
    EXPECT_EQ(CountOf("song_preview song_id=800 song_name=Tone 800 No=0"), 1);
    EXPECT_EQ(Heard(A), 1);
    EXPECT_EQ(Heard(B), 0);
    EXPECT_TRUE(engine::TheDataFolder().Has(a->GetAudioFileName()));
    previews.SetPreviewVolume(0.3f);
    EXPECT_EQ(Heard(A), 0.3f);

    previews.StopPreviewById(B, "");  // not the one that is heard
    // Counts the sources that hold a clip, playing or not: Reset has to let go of the preview's
    // clip, not just silence it.
    const auto clips = [] {
        return std::ranges::count_if(engine::TheWorld().FindAll<engine::AudioSource>(),
                                     [](engine::AudioSource* one) { return static_cast<bool>(one->GetClip()); });
    };
    const auto before = clips();
    previews.Reset();
    EXPECT_EQ(clips(), before - 1) << "it would stay in memory through the next play";
    // The music does not return at once: it is still quiet some 1.5 s after the reset, and back at
    // its usual 0.5 by about 2.3 s.
    Pass(1.5);
    EXPECT_EQ(Heard(A) + Heard(B), 0);
    Pass(0.5);
    EXPECT_EQ(Heard(B), 0.5f);
}

TEST_F(WhileListening, ASongEndsWithItsCardAndLeavesRoomForOtherMusic) {
    auto& card = engine::Create("Card").Add<engine::AudioSource>();
    auto& jukebox = engine::Create("Jukebox").Add<engine::AudioSource>();
    sound.HoldMusic(jukebox);
    // Ties the preview to the card: it may be heard only as long as the card is active.
    previews.PlayPreview(a, previews.WhileActive(card));
    Arrives(A);
    // Set while the jukebox keeps the preview silent. The volume is remembered and applies once
    // the music is released.
    previews.SetPreviewVolume(0.3f);
    Pass(1);
    EXPECT_EQ(Heard(A), 0);
    sound.ReleaseMusic(jukebox);
    Pass(1);
    EXPECT_EQ(Heard(A), 0.3f);

    sound.HoldMusic(jukebox);
    Pass(1);
    EXPECT_EQ(Heard(A), 0);
    // A holder that is destroyed counts as having released the music, so the preview comes back
    // without ReleaseMusic.
    engine::Destroy(jukebox.Owner());  // without a word
    Pass(1);
    EXPECT_EQ(Heard(A), 0.3f);
    previews.PlayUnasked(a);  // it is heard already, and needs no card any more
    card.Owner().SetActive(false);
    EXPECT_EQ(Heard(A), 0.3f);
    // Ties the preview to the card again. The card is already inactive, so the preview ends at
    // once.
    previews.EndWith(previews.WhileActive(card));
    EXPECT_EQ(Heard(A), 0);
    EXPECT_FALSE(previews.IsSongPlaying(A, ""));
}

TEST_F(WhileListening, AnEarlierPreviewDoesNotDisturbALaterOne) {
    // The earlier request once breaks off and once succeeds too late. Either way A is told as
    // failed and B is left alone.
    for (const char* error : {"connection reset", ""}) {
        previews.PlayPreview(a);
        previews.PlayPreview(b);
        Answer(FileOf(A), Tone(A), error);
        EXPECT_EQ(told[MessageBusType::FailToLoadPreview].back().Or(0), A);
        // In the second pass B is on the device already and there may be no request to answer.
        if (Waiting(FileOf(B))) Arrives(B);
        ASSERT_TRUE(Until([] { return !engine::Errand::UnderWay(); }));
        EXPECT_EQ(Heard(A), 0);
        EXPECT_EQ(Heard(B), 1);
        previews.StopPreview();
        EXPECT_EQ(Heard(B), 0);
    }
}

TEST_F(WhileListening, PreviewsFailWhenDamagedRepeatedOrTooMany) {
    const auto& failed = told[MessageBusType::FailToLoadPreview];
    previews.PlayPreview(a);
    // This text cannot be decoded. The preview fails, and the file must not stay on the device,
    // where it would be found again next time.
    Answer(FileOf(A), "no sound");
    BeOpened();
    EXPECT_EQ(failed.size(), 1u);
    EXPECT_FALSE(previews.IsSongPlaying(A, "") || engine::TheDataFolder().Has(a->GetAudioFileName()));

    previews.PlayPreview(a);
    // Asking again for the song under way ends in a failure, and no song is left as the current
    // one.
    previews.PlayPreview(a);
    Pass(0.1);
    EXPECT_EQ(failed.size(), 2u);
    EXPECT_EQ(previews.idSongPlay(), -1);

    // Ten fit in beside the request for A that is still open. The eleventh is refused, and its id
    // is what the message carries.
    for (int id = 1; id <= 11; ++id) previews.PlayPreview(SongOf(id));  // beside the one still under way
    Pass(0.1);
    ASSERT_EQ(failed.size(), 3u);
    EXPECT_EQ(failed.back().Or(0), 11);
}

TEST_F(WhileListening, APlayHasThePlayersEarToItself) {
    std::vector<SongPtr> failed;
    previews.PlayPreview(a, {}, [&](const SongPtr& which) { failed.push_back(which); });
    Open();
    ASSERT_TRUE(Until(&Ready));
    // Opening a play gives up the pending preview. The callback comes exactly once, with no song.
    EXPECT_EQ(failed, std::vector<SongPtr>{nullptr});
    EXPECT_FALSE(Waiting(FileOf(A)));
    Pass(2);
    // During a play, music from elsewhere stays silent even when its clip is at hand.
    sound.PlayBGWithSong(ClipOf(B));
    EXPECT_EQ(Heard(B), 0);
}

// --- the song of a play

TEST_F(WhileListening, TheNativePlayerStaysWithinItsLimits) {
    sound.StopBG(false);
    NoctaviaNativeAudio& player = NoctaviaNativeAudio::Instance();
    // With nothing opened the length is tiny but not 0, so a share of it can be worked out without
    // dividing by zero.
    EXPECT_EQ(player.GetClipLength(), 1e-15f);
    Serve("a.wav", Tone(A));
    ASSERT_TRUE(player.OpenAudio(server + "/a.wav"));
    // Beyond the end, so it is held at the clip's 2 s. Neither the failed opening nor opening the
    // same file again moves this position.
    player.Seek(99);
    EXPECT_FALSE(player.OpenAudio(server + "/missing.wav"));
    EXPECT_TRUE(player.OpenAudio(server + "/a.wav"));
    EXPECT_EQ(player.GetCurrentTimeInClip(), 2);
    player.Seek(-1);
    EXPECT_EQ(player.GetCurrentTimeInClip(), 0);
    EXPECT_FALSE(player.IsPlay());

    player.PlayAtPostion(0.5f, 1.5f, 0.5f);
    player.SetVolume(0.9996f);
    EXPECT_EQ(player.GetCurrentVolume(), 1);
    Pass(0.19);
    player.SetPlayOrPause(true);
    EXPECT_NEAR(player.GetCurrentTimeInClip(), 0.7f, 0.001f);
    player.SetPlayingSpeed(1.25f);
    player.SetChangePitch(true);
    // Faster play raises the pitch along with it: 800 * 5 / 4 = 1000 Hz.
    EXPECT_EQ(Heard(A * 5 / 4), 1);
    player.SetChangePitch(false);
    // Same speed, but the tone is back at 800 Hz. Stretching makes it less even, hence the wide
    // tolerance.
    EXPECT_NEAR(Heard(A), 1, 0.21f);
    // While it plays, a jump beyond the end finishes the song.
    player.Seek(99);
    EXPECT_EQ(Heard(A), 0);
    EXPECT_FALSE(player.IsPlay());
}

TEST_F(WhileListening, AStretchedClipKeepsItsPitch) {
    sound.StopBG(false);
    auto& script = engine::Create("Stretched").Add<AudioScript>();
    script.audioSource = script.Owner().Add<engine::AudioSource>();
    script.audioSource->SetClip(ClipOf(A));
    script.InitAndPlay(1.5f);
    // Passes as 24 whole frames, or 0.4 s, which at 1.5 times the speed makes 0.6 s of the clip.
    Pass(0.39);
    // A time beyond the clip's length is ignored, so the position stays at 0.6.
    script.SetSourceTime(script.length() + 1);
    EXPECT_NEAR(script.time(), 0.6f, 0.001f);
    EXPECT_NEAR(Heard(A), 1, 0.21f);
    script.Pause(true);
    EXPECT_EQ(Heard(A), 0);
}

// --- headphones

using Headphones = PlayCourse;

TEST_F(Headphones, AreKnownByWhatThePhoneCallsThem) {
    const auto buds = AudioDeviceInfo::ParseStringInfo("Night \xF0\x9F\x8E\xA7;TYPE_BLUETOOTH_A2DP");
    // The four bytes of the symbol are one character and become one question mark.
    EXPECT_EQ(buds->ToString(), "type: bluetooth rawType:TYPE_BLUETOOTH_A2DP name:Night ?");
    // For the built-in speaker the name in the text is passed over in favour of the phone's own.
    EXPECT_EQ(AudioDeviceInfo::ParseStringInfo("x;TYPE_BUILTIN_SPEAKER")->deviceName, "Night Lane 5");
    EXPECT_EQ(AudioDeviceInfo::ParseStringInfo("x;type_hdmi")->deviceType, AudioDeviceType::Unknown);
    // Exactly two parts are needed, a name and a type; with three or one there is no device.
    EXPECT_FALSE(AudioDeviceInfo::ParseStringInfo("a;b;c"));
    EXPECT_FALSE(AudioDeviceInfo::ParseStringInfo("a"));
}

TEST_F(Headphones, AreNoticedAndHaveALeadOfTheirOwn) {
    AudioDeviceDetector& detector = AudioDeviceDetector::Instance();
    platform::AudioOutputs& phone = platform::TheAudioOutputs();
    std::vector<std::string> added;
    detector.OnAudioDeviceAdded += [&](const AudioDeviceInfo& info) { added.push_back(info.deviceName); };
    // The earpiece belongs to the phone and the second text cannot be read, so only the last one
    // is announced.
    for (const char* output : {"Ear;TYPE_BUILTIN_EARPIECE", "nonsense", "Buds;TYPE_BLE_HEADSET"}) phone.Plug(output);
    EXPECT_EQ(added, std::vector<std::string>{"Buds"});
    EXPECT_EQ(detector.GetInfo()->deviceType, AudioDeviceType::Bluetooth);
    EXPECT_EQ(CountOf("extaudio_connect type=bluetooth name=Buds raw_type=TYPE_BLE_HEADSET accumulated_count=1"), 1);

    EXPECT_EQ(AudioDeviceDetector::UsualHeadsetSync(), 0.5f);
    phone.Plug("Cans;TYPE_WIRED_HEADPHONES");
    // The usual lead follows the kind of device plugged in last: 0.5 for Bluetooth, 0.03 for a
    // wire.
    EXPECT_EQ(AudioDeviceDetector::UsualHeadsetSync(), 0.03f);
    // Back to Bluetooth, where 0.5 would be usual, so the 0.2 found in the play can only be the
    // player's own setting.
    phone.Plug("Buds;TYPE_BLE_HEADSET");

    engine::ThePreferences().SetFloat("HEADSET_SYNC", 0.2f);
    Open();
    ASSERT_TRUE(Until(&Ready));
    StartByItself();
    EXPECT_EQ(GamePlayCore::Instance().DelaySync(), 0.2f);
    phone.Unplug();
    // Going from one headset to another is not logged as a disconnection; only the unplugging is.
    EXPECT_EQ(CountOf("extaudio_disconnect"), 1);
    EXPECT_EQ(detector.GetInfo()->deviceType, AudioDeviceType::Internal);
}
