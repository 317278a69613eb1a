#include <fstream>

#include "../TestRun.h"
#include "engine/base/AtLoad.h"
#include "engine/scene/Assets.h"
#include "game/kit/services/RuvGDKServiceLoader.h"

using namespace game;

namespace {

std::string tide;

class Tides : public IRuvGDKService {
public:
    ~Tides() override { tide += "ebb "; }
    void Initialize() override { tide += "flood "; }
    bool IsInitialized() const override { return true; }
};
class TidesSO : public RuvGDKServiceSO {
    void Initialize() override {
        service_ = std::make_shared<Tides>();
        service_->Initialize();
    }
    DESCRIBED(TidesSO)
};
class LeakySO : public RuvGDKServiceSO {
    void Initialize() override { throw std::runtime_error("it leaks"); }
    DESCRIBED(LeakySO)
};
AT_LOAD(engine::RegisterType<TidesSO>() && engine::RegisterType<LeakySO>());

using Services = TestRun;

TEST_F(Services, StartInTheirOrderAndEndWithTheirAsset) {
    tide.clear();
    std::ofstream(folder + "/Leaky.json") << R"({ "LeakySO": {} })";
    std::ofstream(folder + "/Tides.json") << R"({ "TidesSO": {} })";
    std::ofstream(folder + "/Loader.json") << R"({ "RuvGDKServiceLoader": { "services": ["Leaky", "Tides"] } })";
    engine::TheAssets().AddFolder(folder);
    const engine::LogCapture log;
    const auto loader = engine::TheAssets().Load<RuvGDKServiceLoader>("Loader");
    ASSERT_EQ(RuvGDKServiceLoader::Instance(), loader.Get());
    EXPECT_EQ(loader->GetService<Tides>(), nullptr);
    loader->InitializeServices();
    EXPECT_TRUE(log.Has("Leaky did not start: it leaks"));
    EXPECT_NE(loader->GetService<Tides>(), nullptr);
    EXPECT_EQ(loader->GetService<IRuvGDKService>(), nullptr) << "only by exactly its class";
    NextRun();
    EXPECT_EQ(tide, "flood ebb ");
}

}  // namespace
