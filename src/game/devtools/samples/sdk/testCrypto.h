#pragma once
#include "engine/scene/Component.h"

namespace game::samples {

// Deciphers a chart in two ways: by the plain key of the setting samples.chart_key, and as the game does with its own
// charts, which is timed. The charts are resources/samples/charts/NAME.mid.encrypted; what comes out of them goes to
// the folder TestCrypto of the data folder.
class testCrypto : public engine::Component {
public:
    std::string chart = "plain", gameChart = "game";
    void onBtnRunClick() const;
    void onBtnRunDeCsharp() const;
    void DecryptFile() const;
    DESCRIBED(testCrypto, chart, gameChart, onBtnRunClick, onBtnRunDeCsharp)
};

}  // namespace game::samples
