/*
 * Checks three small parts of a play session without opening a song: which closing text a
 * counter's figures lead to, how a line about an audio device is read, and whether an enciphered
 * chart can be read back. Each test feeds a part directly and looks at what it returns. The cipher
 * test changes shared settings, and the deciphering is expected to follow them from one call to
 * the next.
 */
#include <openssl/evp.h>
#include <openssl/sha.h>

#include "../TestRun.h"
#include "engine/files/Settings.h"
#include "game/session/audio/AudioDeviceInfo.h"
#include "game/session/loading/CryptoHelper.h"
#include "game/tiles/Counter.h"

using namespace game;

using Parts = TestRun;

TEST_F(Parts, TheLastWordsFollowHowTheSongWasPlayed) {
    Counter counter;
    const auto state = [&] { return counter.GetTextStateWhenFinishSong(); };
    // A range, because several texts fit the same outcome.
    EXPECT_TRUE(state() >= 6 && state() <= 9);
    counter.star = 3;
    counter.perfect = counter.perfect_streak = counter.current_perfect_streak = 40;
    EXPECT_EQ(state(), 10);
    counter.current_perfect_streak = 3;
    // The best streak is still 40, but the current one is broken, and that alone turns 10 into 1.
    // One merely good hit then leads to 2 to 5, and a continue outweighs the rest.
    EXPECT_EQ(state(), 1);
    counter.good = 1;
    EXPECT_TRUE(state() >= 2 && state() <= 5);
    counter.continue_count = 1;
    EXPECT_TRUE(state() >= 6 && state() <= 9);

    // Count returns the running total, so the calls give 5 and 10. listScore keeps the single
    // amounts, and GetQuantity knows nothing of them.
    EXPECT_EQ(counter.Count("Score", 5) + counter.Count("Score", 5), 15);
    EXPECT_EQ(counter.GetQuantity("Score"), 0);
    EXPECT_EQ(counter.listScore, (std::vector{5, 5}));
}

TEST_F(Parts, HeadphonesAreKnownByWhatThePhoneCallsThem) {
    const engine::LogCapture log;
    const auto buds = AudioDeviceInfo::ParseStringInfo("Night \xF0\x9F\x8E\xA7;TYPE_BLUETOOTH_A2DP");
    EXPECT_EQ(buds->deviceType, AudioDeviceType::Bluetooth);
    // The four bytes of the picture sign become one question mark.
    EXPECT_EQ(buds->deviceName, "Night ?");
    // For the built-in speaker the reported name x is dropped.
    EXPECT_EQ(AudioDeviceInfo::ParseStringInfo("x;TYPE_BUILTIN_SPEAKER")->deviceName, "Night Lane 5");
    EXPECT_EQ(AudioDeviceInfo::ParseStringInfo("x;type_hdmi")->deviceType, AudioDeviceType::Unknown);
    // Exactly two parts are wanted; three or one give no device at all.
    EXPECT_FALSE(AudioDeviceInfo::ParseStringInfo("a;b;c"));
    EXPECT_FALSE(AudioDeviceInfo::ParseStringInfo("a"));
}

TEST_F(Parts, EncipheredChartsComeBackWhole) {
    using Bytes = const unsigned char*;
    engine::TheSettings().Set("charts.key", "night");
    engine::TheSettings().Set("charts.salt", "saltsalt");
    unsigned char digest[SHA256_DIGEST_LENGTH], secret[48];
    SHA256(reinterpret_cast<Bytes>("night"), 5, digest);
    PKCS5_PBKDF2_HMAC_SHA1(reinterpret_cast<const char*>(digest), sizeof digest, reinterpret_cast<Bytes>("saltsalt"), 8,
                           1000, sizeof secret, secret);
    const std::string plain = "a chart of some length";
    // Room to spare: the 22 characters are padded to 32 bytes, 16 from the update and 16 from the
    // final step, and the resize below cuts off the rest.
    std::string enciphered(48, '\0');
    int length = 0, rest = 0;
    EVP_CIPHER_CTX* cipher = EVP_CIPHER_CTX_new();
    EVP_EncryptInit_ex(cipher, EVP_aes_256_cbc(), nullptr, secret, secret + 32);
    auto* out = reinterpret_cast<unsigned char*>(enciphered.data());
    EVP_EncryptUpdate(cipher, out, &length, reinterpret_cast<Bytes>(plain.data()), static_cast<int>(plain.size()));
    EVP_EncryptFinal_ex(cipher, out + length, &rest);
    EVP_CIPHER_CTX_free(cipher);
    enciphered.resize(static_cast<std::size_t>(length + rest));

    EXPECT_EQ(CryptoHelper::DeCryptMidiFile(enciphered), plain);
    EXPECT_ANY_THROW(CryptoHelper::DeCryptMidiFile(enciphered.substr(1)));
    // The same bytes fail once the key setting changes, so a key worked out earlier must not be
    // reused.
    engine::TheSettings().Set("charts.key", "day");
    EXPECT_ANY_THROW(CryptoHelper::DeCryptMidiFile(enciphered));
}
