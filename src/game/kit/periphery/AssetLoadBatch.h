#pragma once
#include <numeric>

#include "engine/base/Log.h"
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"

namespace game {

// Runs several loads at once, each of which puts its asset into the same target, and reports one progress for all.
//
//     co_await AssetLoadBatch<View>().AddLoad<Ref<Sprite>>(LoadCover, &View::SetCover).ExecuteAsync(view,
//     ShowProgress);
template <class Target>
// Unused in the game.
class AssetLoadBatch {
public:
    using Progress = std::function<void(float)>;
    using Held = std::shared_ptr<Target>;

    template <class Asset>
    AssetLoadBatch& AddLoad(std::function<engine::Task<Asset>(Progress)> loadFunc,
                            std::function<void(Target&, Asset)> applyFunc, std::string description = {}) {
        if (!loadFunc) throw std::invalid_argument("loadFunc");
        if (!applyFunc) throw std::invalid_argument("applyFunc");
        if (description.empty()) description = engine::NameOf<Asset>();
        _operations.push_back({std::move(description), [loadFunc, applyFunc](Held target, Progress progress) {
                                   return Apply<Asset>(loadFunc(std::move(progress)), applyFunc, target);
                               }});
        return *this;
    }

    // Fails with the first error; the other loads go on. The batch need not outlive them.
    engine::Task<> ExecuteAsync(Held target, Progress overallProgress = {}) const {
        if (!target) throw std::invalid_argument("target");
        if (!overallProgress) overallProgress = [](float) {};
        const auto parts = std::make_shared<std::vector<float>>(_operations.size());
        std::vector<engine::Task<>> running;
        for (const Operation& operation : _operations) {
            running.push_back(Run(operation, target, [parts, overallProgress, index = running.size()](float part) {
                (*parts)[index] = part;
                overallProgress(std::reduce(parts->begin(), parts->end()) / static_cast<float>(parts->size()));
            }));
        }
        try {
            co_await engine::WhenAll(std::move(running));
        } catch (const std::exception& error) {
            engine::LogError(std::string("Asset loading batch failed: ") + error.what());
            throw;
        }
        overallProgress(1);
    }

    int OperationCount() const { return static_cast<int>(_operations.size()); }
    std::vector<std::string> OperationDescriptions() const {
        std::vector<std::string> descriptions;
        for (const Operation& operation : _operations) descriptions.push_back(operation.description);
        return descriptions;
    }

private:
    struct Operation {
        std::string description;
        std::function<engine::Task<>(Held, Progress)> execute;
    };

    template <class Asset>
    static engine::Task<> Apply(engine::Task<Asset> load, std::function<void(Target&, Asset)> apply, Held target) {
        apply(*target, co_await load);
    }

    static engine::Task<> Run(Operation operation, Held target, Progress progress) {
        try {
            co_await operation.execute(target, progress);
        } catch (const std::exception& error) {
            engine::LogError("Failed to execute asset loading operation '" + operation.description +
                             "': " + error.what());
            throw;
        }
        progress(1);
    }

    std::vector<Operation> _operations;
};

}  // namespace game
