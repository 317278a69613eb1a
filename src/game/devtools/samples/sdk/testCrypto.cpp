#include "game/devtools/samples/sdk/testCrypto.h"

#include <fmt/format.h>

#include <chrono>

#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/kit/logging/LogV2.h"
#include "game/session/loading/CryptoHelper.h"

namespace game::samples {
namespace {

std::string Read(const std::string& chart) {
    std::optional<std::string> bytes = engine::TheResources().Read("samples/charts/" + chart + ".mid", ".encrypted");
    return bytes ? std::move(*bytes) : throw std::runtime_error("there is no chart " + chart);
}

}  // namespace

void testCrypto::onBtnRunClick() const {
    const std::string key = engine::TheSettings().Text("samples.chart_key");
    engine::TheDataFolder().Write("TestCrypto/" + chart + " decrypt.mid",
                                  CryptoHelper::DecryptWithKey(Read(chart), key));
    LogV2::Log("Deciphered " + chart);
}
void testCrypto::onBtnRunDeCsharp() const {
    using Clock = std::chrono::steady_clock;
    const Clock::time_point began = Clock::now();
    DecryptFile();
    LogV2::Log(fmt::format("Time: {}ms", std::chrono::duration<double, std::milli>(Clock::now() - began).count()));
}
void testCrypto::DecryptFile() const {
    engine::TheDataFolder().Write("TestCrypto/" + gameChart + "_decrypt.mid",
                                  CryptoHelper::DeCryptMidiFile(Read(gameChart)));
}

}  // namespace game::samples
