// What is loaded when: each thing after those it needs, and what becomes of them when one fails.
#include "../TestRun.h"
#include "game/assets/loading/EnhanceLoadingLoader.h"

using namespace game;

namespace {

std::string told;

template <char name, bool works = true>
struct Operation : ILoadingOperation {
    std::string Id() const override { return {name}; }
    float TimeoutSeconds() const override { return 0.1f; }
    int MaxRetryCount() const override { return 2; }
    engine::Task<> LoadAsync(engine::CancelToken) override {
        told += std::string("?") + name;
        co_await engine::NextFrame();
        isThere = works;
    }
    bool IsReadyToComplete() override { return isThere; }
    void OnComplete() override { told += std::string("+") + name; }
    void OnError(const std::exception& error) override { told += std::string("-") + name + "(" + error.what() + ")"; }
    bool isThere = false;
};
using A = Operation<'A'>;
using B = Operation<'B'>;
using C = Operation<'C'>;
using Bad = Operation<'X', false>;

struct LoadingGraph : TestRun {
    LoadingGraph() {
        told.clear();
        graph->OnGlobalProgressChanged += [this](float part) { progress = part; };
        graph->OnAllLoadingCompleted += [] { told += " all"; };
        graph->OnPreGameplayLoadingCompleted += [] { told += " play"; };
    }
    std::shared_ptr<EnhanceLoadingController> graph = std::make_shared<EnhanceLoadingController>();
    float progress = 0;
};

}  // namespace

TEST_F(LoadingGraph, LoadsEachThingAfterWhatItNeeds) {
    graph->RegisterLoader<A>(true);
    graph->RegisterLoader<C>(false);
    graph->RegisterLoader<B, A, C>(false);
    const engine::Task<> all = graph->LoadAllAsync();
    Frames(10);
    EXPECT_TRUE(all.Done());
    EXPECT_EQ(told, "?A?C+A play+C?B+B all");
    EXPECT_EQ(progress, 1);
}

TEST_F(LoadingGraph, AFailureTakesOnlyItsDependentsWithIt) {
    graph->RegisterLoader<Bad>(true);
    graph->RegisterLoader<B, Bad>(true);
    graph->RegisterLoader<C, B>(false);
    graph->RegisterLoader<A>(false);
    graph->LoadAllAsync();
    Frames(60);
    EXPECT_EQ(told, "?X?A+A?X?X-X(Timeout on X)-B(Dependency failed: X)-C(Dependency failed: B) play all");
    EXPECT_EQ(progress, 0.5f);
}

TEST_F(LoadingGraph, WithNothingNeededForAPlayOneMayBeginAtOnce) {
    graph->RegisterLoader<Bad>(false);
    graph->LoadAllAsync();
    Frames(2);
    EXPECT_EQ(told, "?X play");
}

TEST_F(LoadingGraph, LoadsOnceUntilItIsFilledAnew) {
    graph->RegisterLoader<A>(true);
    graph->LoadAllAsync();
    const engine::Task<> meanwhile = graph->LoadAllAsync();
    Frames(5);
    const engine::Task<> afterwards = graph->LoadAllAsync();
    EXPECT_TRUE(meanwhile.Failed() && afterwards.Failed());
    EXPECT_EQ(graph->GlobalProgress(), 1);
    graph->Dispose();
    graph->OnPreGameplayLoadingCompleted += [] { told += " again"; };
    graph->RegisterLoader<B>(true);
    graph->LoadAllAsync();
    Frames(5);
    EXPECT_EQ(told, "?A+A play all?B+B again");
}

TEST_F(LoadingGraph, OfTheWholeGameIsCompleteOnceAPlayCanBegin) {
    auto& game = EnhanceLoadingLoader::Instance();
    game.SetUp();
    game.Controller().RegisterLoader<A>(true);
    game.Controller().RegisterLoader<Bad, A>(false);
    game.OnLoadingProgress = [this](float part) { progress = part; };
    game.Load();
    EXPECT_FALSE(game.IsLoadComplete());
    Frames(3);
    EXPECT_TRUE(game.IsLoadComplete());
    EXPECT_EQ(progress, 0.5f);
    const auto failed = std::make_shared<Bad>();
    game.AddFailLoadingClass(failed);
    EXPECT_EQ(game.FailLoadingClasses.at(failed), std::vector<std::string>{"A"});
}

TEST_F(LoadingGraph, KnowsWhatCanNeverLoad) {
    EXPECT_THROW((graph->RegisterLoader<B, A>(true)), std::invalid_argument);
    EXPECT_EQ(graph->TotalCount(), 0);
    graph->RegisterLoader<A>(true);
    graph->RegisterLoader<B, A>(true);
    graph->RegisterLoader<A, B>(true);
    const engine::Task<> all = graph->LoadAllAsync();
    Frames(3);
    EXPECT_THROW(all.Result(), std::logic_error);
    EXPECT_EQ(told, "");
}
