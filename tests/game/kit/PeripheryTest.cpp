#include <openssl/pkcs12.h>
#include <openssl/rsa.h>

#include <fstream>

#include "../CannedServer.h"
#include "../TestRun.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/host/Journal.h"
#include "engine/scene/World.h"
#include "game/kit/logging/Logger.h"
#include "game/kit/periphery/AssetLoadBatch.h"
#include "game/kit/periphery/JsonWebToken.h"
#include "game/kit/periphery/LocalNotificationService.h"
#include "game/kit/periphery/ServiceAccount.h"
#include "game/sdk/NotificationPermissionManager.h"
#include "platform/notifications/Notifications.h"

using namespace engine;
using namespace game;

namespace {

struct Periphery : TestRun {
    LogCapture log;
};

const unsigned char* Raw(const std::string& bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

struct TestKey {
    TestKey() {
        PKCS12* packed = PKCS12_create("open sesame", "test", key, nullptr, nullptr, 0, 0, 0, 0, 0);
        unsigned char* bytes = nullptr;
        const int size = i2d_PKCS12(packed, &bytes);
        file.assign(bytes, bytes + size);
        OPENSSL_free(bytes);
        PKCS12_free(packed);
    }
    ~TestKey() { EVP_PKEY_free(key); }
    bool Verifies(const std::string& token) const {
        const std::string content = token.substr(0, token.rfind('.'));
        const std::string signature = JsonWebToken::Base64UrlDecode(token.substr(content.size() + 1));
        EVP_MD_CTX* context = EVP_MD_CTX_new();
        EVP_DigestVerifyInit(context, nullptr, EVP_sha256(), nullptr, key);
        const int verdict = EVP_DigestVerify(context, Raw(signature), signature.size(), Raw(content), content.size());
        EVP_MD_CTX_free(context);
        return verdict == 1;
    }
    EVP_PKEY* key = EVP_RSA_gen(2048);
    std::string file;
};

TEST_F(Periphery, ASignedTokenOpensTheSheet) {
    const TestKey key;
    EXPECT_THROW(JsonWebToken::Create("{}", key.file), std::invalid_argument) << "without the password";
    EXPECT_THROW(JsonWebToken::Base64UrlDecode("abcde"), std::invalid_argument);
    std::ofstream(folder + "/key.p12") << key.file;
    TheSettings().Set("service_account.password", "open sesame");
    TheSettings().Set("service_account.key_file", "key");
    TheResources().AddRoot(folder);
    TheSettings().Set("service_account.token_url", "https://api.noctavia.example/token");
    TheSettings().Set("service_account.sheets_url", "https://api.noctavia.example");
    TheClock().utcTicks = [] { return DateTime::Of(2040, 1, 1).ticks; };  // its seconds need more than 32 bits
    std::string token;
    CannedServer::Install([&](const Exchange& asked) -> CannedServer::Reply {
        if (asked.method == "GET") return {200, "[[7]]"};
        token = Split(asked.body, "assertion=").at(1);
        return {key.Verifies(token) ? 200 : 401, R"({"access_token":"granted"})"};
    });
    Create("Example").Add<ServiceAccountExample>();
    Frames(10);
    EXPECT_TRUE(log.Has("Values: [[7]]"));
    EXPECT_EQ(JsonWebToken::Base64UrlDecode(Split(token, ".")[0]), R"({"typ":"JWT","alg":"RS256"})");
    EXPECT_TRUE(JsonWebToken::Base64UrlDecode(Split(token, ".")[1]).ends_with(R"("iat":2208988800,"exp":2208992400})"));
    EXPECT_FALSE(key.Verifies("x" + token));
    EXPECT_FALSE(log.Has(token) || log.Has("granted"));
}

TEST_F(Periphery, ALaterRunReplacesANotification) {
    const auto schedule = [](const char* title, double hours) {
        LocalNotificationService::ScheduleNotification(
            {"wheel", title, "Spin", DateTime::Now() + TimeSpan::FromHours(hours), {"daily", title, ""}});
    };
    schedule("First", 1);
    NextRun();
    TheJournal().Keep();
    schedule("Second", 2);
    schedule("Past", -1);
    LocalNotificationService::CancelNotification("unknown");
    ASSERT_EQ(platform::Notifications::Scheduled().size(), 1u);
    EXPECT_EQ(platform::Notifications::GetChannel("daily")->name, "First");
    TheClock().utcTicks = [later = TheClock().UtcTicks() + 3 * TimeSpan::kHour] { return later; };
    Frames();
    EXPECT_FALSE(TheJournal().Has("due 2"));  // nobody has allowed it yet

    NotificationPermissionManager::RequestNotificationPermission({});
    Frames(2);
    NextRun();
    TheJournal().Keep();
    schedule("Third", 1);
    TheClock().utcTicks = [later = TheClock().UtcTicks() + 3 * TimeSpan::kHour] { return later; };
    Frames();
    EXPECT_TRUE(TheJournal().Has("due 3 Third: Spin"));
}

TEST_F(Periphery, ABatchGoesOnAfterAFailure) {
    using Batch = AssetLoadBatch<int>;
    const TaskSource<int> first, second;
    std::vector<float> seen;
    const auto sum = std::make_shared<int>();
    const auto add = [](int& to, int asset) { to += asset; };
    const Task<> all = Batch()
                           .AddLoad<int>([&](Batch::Progress tell) { return tell(0.5f), first.Task(); }, add)
                           .AddLoad<int>([&](Batch::Progress) { return second.Task(); }, add, "moon")
                           .ExecuteAsync(sum, [&](float part) { seen.push_back(part); });
    second.Fail(std::make_exception_ptr(std::runtime_error("clouds")));
    Frames(2);
    EXPECT_THROW(all.Result(), std::runtime_error);
    first.Complete(7);
    Frames(2);
    EXPECT_EQ(*sum, 7);
    EXPECT_EQ(seen, (std::vector{0.25f, 0.5f}));
    EXPECT_TRUE(log.Has("operation 'moon': clouds") && log.Has("Asset loading batch failed: clouds"));
}

TEST_F(Periphery, TheCollectorFiltersByCategory) {
    LoggerData data;
    Logger::onLog() += [&](const LogMessage& message) { data.Log(message); };
    Logger::SetEnableDebugLog(true);
    Logger::SetEnableDebugLog(true);
    LogWarning("from the engine");
    for (int i = 0; i < 11; ++i) Logger::Info("x", std::to_string(i));
    EXPECT_EQ(data.GetMaskedLogMessages().size(), 12u);
    EXPECT_EQ(data.GetCategoryColor("10"), data.GetCategoryColor("0"));
    data.SetCurrentCategoryMask(0b101);
    EXPECT_EQ(data.GetMaskedLogMessages().at(1).CategoryName, "1");
    EXPECT_EQ(data.LogCount(LogType::Warning), 1);
    EXPECT_EQ(data.LogCount(LogType::Log), 1);
}

}  // namespace
