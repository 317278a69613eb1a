#pragma once
#include <typeindex>

#include "engine/base/OrderedMap.h"
#include "engine/base/events/Event.h"
#include "game/assets/loading/ILoadingOperation.h"

namespace game {

// Loads many things side by side, each as soon as all that it needs are there. What fails takes with it what needs it,
// and nothing else.
//
//     auto loading = std::make_shared<EnhanceLoadingController>();
//     loading->RegisterLoader<SongTable>(true);
//     loading->RegisterLoader<Covers, SongTable>(false);
//     co_await loading->LoadAllAsync();
class EnhanceLoadingController : public std::enable_shared_from_this<EnhanceLoadingController> {
public:
    enum class TaskStatus : std::uint8_t { NotStarted, Running, Completed, Failed, Skipped };

    // Throws when one of the types it depends on is not registered. A second time: it depends on these instead.
    template <class T, class... DependsOn>
    void RegisterLoader(bool isLoadedBeforeGameplay) {
        const std::vector<std::string> needs{GetIdFromType<DependsOn>()...};
        const auto known = ids_.find(typeid(T));
        if (known != ids_.end()) return Register(known->second, nullptr, isLoadedBeforeGameplay, needs);
        auto operation = std::make_shared<T>();
        const std::string id = operation->Id();
        Register(id, std::move(operation), isLoadedBeforeGameplay, needs);
        ids_.emplace(typeid(T), id);
    }
    template <class T>
    const std::string& GetIdFromType() const {
        return IdOf(typeid(T), engine::NameOf<T>());
    }
    // Empty for an operation that is not registered.
    std::vector<std::string> GetDependencies(const ILoadingOperation& operation) const;

    engine::Task<> LoadAllAsync();  // once; fails when some wait for each other, or when all have been started before
    float GlobalProgress() const;   // what was skipped never counts
    int TotalCount() const { return static_cast<int>(tasks_.size()); }
    void Dispose();

    engine::Event<float> OnGlobalProgressChanged;
    engine::Event<> OnAllLoadingCompleted;
    engine::Event<> OnPreGameplayLoadingCompleted;  // once: a song can be played

private:
    struct Loading {
        std::shared_ptr<ILoadingOperation> operation;
        std::vector<std::string> dependsOn, dependents;
        TaskStatus status = TaskStatus::NotStarted;
        bool isBeforeGameplay = false;
        bool IsOver() const { return status > TaskStatus::Running; }
    };
    using Self = std::shared_ptr<EnhanceLoadingController>;
    const std::string& IdOf(std::type_index type, std::string_view name) const;
    void Register(const std::string& id, std::shared_ptr<ILoadingOperation> operation, bool isBeforeGameplay,
                  const std::vector<std::string>& needs);
    static engine::Task<> Run(Self me);
    static engine::Task<> RunWithTimeoutAndRetry(Self me, std::string id);
    static engine::Task<std::optional<std::string>> Attempt(std::shared_ptr<ILoadingOperation> operation);
    bool IsReady(const Loading& loading) const;
    void Finish(const std::string& id, const std::optional<std::string>& problem);
    void SkipDependents(const std::string& failedId);
    void CheckPreGameplay();

    engine::OrderedMap<std::string, Loading> tasks_;  // in the order of their registration
    std::map<std::type_index, std::string> ids_;
    int completedCount_ = 0;
};

}  // namespace game
