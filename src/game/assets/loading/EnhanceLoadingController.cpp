#include "game/assets/loading/EnhanceLoadingController.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/time/Clock.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

const std::string kTag = "[EnhanceLoadingController] ";
constexpr const char* kDeadlock = "Deadlock or unsatisfied dependency detected.";

// What an operation throws is its own affair: the graph goes on.
void Guarded(const ILoadingOperation& operation, engine::FunctionRef<void()> call) {
    try {
        call();
    } catch (const std::exception& e) { LogV2::LogError(kTag + operation.Id() + ": " + e.what()); }
}

}  // namespace

// ---------------------------------------------------------------- registering
const std::string& EnhanceLoadingController::IdOf(std::type_index type, std::string_view name) const {
    const auto found = ids_.find(type);
    if (found != ids_.end()) return found->second;
    throw std::invalid_argument(
        fmt::format("Loader for type {} must be registered before being used as a dependency.", name));
}

void EnhanceLoadingController::Register(const std::string& id, std::shared_ptr<ILoadingOperation> operation,
                                        bool isBeforeGameplay, const std::vector<std::string>& needs) {
    Loading& loading = tasks_[id];
    if (operation) loading.operation = std::move(operation);
    for (const std::string& former : loading.dependsOn) std::erase(tasks_.At(former).dependents, id);
    loading.isBeforeGameplay = isBeforeGameplay;
    loading.dependsOn = needs;
    for (const std::string& needed : needs) tasks_.At(needed).dependents.push_back(id);
}

std::vector<std::string> EnhanceLoadingController::GetDependencies(const ILoadingOperation& operation) const {
    const auto id = ids_.find(typeid(operation));
    return id == ids_.end() ? std::vector<std::string>() : tasks_.At(id->second).dependsOn;
}

void EnhanceLoadingController::Dispose() {
    tasks_.clear();
    ids_.clear();
    completedCount_ = 0;
    OnGlobalProgressChanged.Clear();
    OnAllLoadingCompleted.Clear();
    OnPreGameplayLoadingCompleted.Clear();
}

// ---------------------------------------------------------------- the graph
float EnhanceLoadingController::GlobalProgress() const {
    return tasks_.empty() ? 1 : static_cast<float>(completedCount_) / static_cast<float>(tasks_.size());
}
bool EnhanceLoadingController::IsReady(const Loading& loading) const {
    return loading.status == TaskStatus::NotStarted && std::ranges::all_of(loading.dependsOn, [&](const auto& needed) {
               return tasks_.At(needed).status == TaskStatus::Completed;
           });
}

engine::Task<> EnhanceLoadingController::LoadAllAsync() { return Run(shared_from_this()); }
engine::Task<> EnhanceLoadingController::Run(Self me) {
    const auto isReady = [&](const auto& task) { return me->IsReady(task.second); };
    // Also ends a second call, which finds everything started.
    if (!me->tasks_.empty() && std::ranges::none_of(me->tasks_, isReady)) throw std::logic_error(kDeadlock);
    std::vector<std::string> beforeGameplay;
    for (const auto& [id, loading] : me->tasks_) {
        if (loading.isBeforeGameplay) beforeGameplay.push_back(id);
    }
    LogV2::Log(kTag + "Pre-gameplay map: " + engine::Join(beforeGameplay, ", "));
    me->completedCount_ = 0;
    const auto isOver = [](const auto& task) { return task.second.IsOver(); };
    while (!std::ranges::all_of(me->tasks_, isOver)) {
        std::vector<std::string> ready;
        bool isRunning = false;
        for (const auto& [id, loading] : me->tasks_) {
            if (me->IsReady(loading)) ready.push_back(id);
            isRunning |= loading.status == TaskStatus::Running;
        }
        if (ready.empty() && !isRunning) throw std::logic_error(kDeadlock);
        for (const std::string& id : ready) {
            me->tasks_.At(id).status = TaskStatus::Running;
            RunWithTimeoutAndRetry(me, id);
        }
        co_await engine::NextFrame();
        me->CheckPreGameplay();
    }
    me->OnAllLoadingCompleted();
}

// What went wrong; nothing when it was there in time.
engine::Task<std::optional<std::string>> EnhanceLoadingController::Attempt(
    std::shared_ptr<ILoadingOperation> operation) {
    const engine::Clock& clock = engine::TheClock();
    const engine::CancelSource source;
    operation->StartTime = clock.Real();
    LogV2::Log(kTag + "Starting " + operation->Id());
    bool isReady = false;
    std::optional<std::string> problem;
    Guarded(*operation, [&] { operation->LoadAsync(source.Token()); });
    try {
        while (!(isReady = operation->IsReadyToComplete()) &&
               clock.Real() < operation->StartTime + operation->TimeoutSeconds()) {
            co_await engine::NextFrame();
        }
        if (!isReady) {
            problem = "Timeout on " + operation->Id();
            LogV2::LogWarning(kTag + *problem);
        }
    } catch (const std::exception& e) {
        problem = e.what();
        LogV2::LogError(kTag + "Failed " + operation->Id() + ": " + *problem);
    }
    if (!isReady) source.Cancel();
    operation->Duration = clock.Real() - operation->StartTime;
    co_return problem;
}

engine::Task<> EnhanceLoadingController::RunWithTimeoutAndRetry(Self me, std::string id) {
    const std::shared_ptr<ILoadingOperation> operation = me->tasks_.At(id).operation;
    std::optional<std::string> problem = co_await Attempt(operation);
    for (int left = operation->MaxRetryCount(); problem && left > 0; --left) {
        LogV2::LogWarning(fmt::format("{}Retrying {}, attempts left: {}", kTag, id, left - 1));
        problem = co_await Attempt(operation);
    }
    if (me->tasks_.Has(id)) me->Finish(id, problem);  // unless it was disposed of meanwhile
}

void EnhanceLoadingController::Finish(const std::string& id, const std::optional<std::string>& problem) {
    const std::shared_ptr<ILoadingOperation> operation = tasks_.At(id).operation;
    tasks_.At(id).status = problem ? TaskStatus::Failed : TaskStatus::Completed;
    if (problem) {
        LogV2::LogError(kTag + id + " failed after retries.");
        Guarded(*operation, [&] { operation->OnError(std::runtime_error(*problem)); });
        SkipDependents(id);
    } else {
        LogV2::Log(fmt::format("{}Loaded: {} in {:.2f}s", kTag, id, operation->Duration));
        Guarded(*operation, [&] { operation->OnComplete(); });
    }
    LogV2::Log(fmt::format("{}Completed {} : {}/{} with status {} at time {:.2f}", kTag, id, ++completedCount_,
                           TotalCount(), problem ? "Skipped" : "Completed", engine::TheClock().Real()));
    OnGlobalProgressChanged(GlobalProgress());
    CheckPreGameplay();
}

void EnhanceLoadingController::SkipDependents(const std::string& failedId) {
    Loading& failed = tasks_.At(failedId);
    failed.status = TaskStatus::Skipped;
    LogV2::LogWarning(kTag + "Marked " + failedId + " as Skipped due to failure");
    for (const std::string& dependent : failed.dependents) {
        Loading& loading = tasks_.At(dependent);
        if (loading.status != TaskStatus::NotStarted) continue;
        const std::string why = dependent + " due to failed dependency: " + failedId;
        LogV2::LogWarning(kTag + "Skipped " + why);
        Guarded(*loading.operation,
                [&] { loading.operation->OnError(std::runtime_error("Dependency failed: " + failedId)); });
        LogV2::LogError(kTag + "Called OnError for " + why);
        SkipDependents(dependent);
    }
}

void EnhanceLoadingController::CheckPreGameplay() {
    const auto isDone = [](const auto& task) { return !task.second.isBeforeGameplay || task.second.IsOver(); };
    if (!std::ranges::all_of(tasks_, isDone)) return;
    OnPreGameplayLoadingCompleted();
    OnPreGameplayLoadingCompleted.Clear();  // everybody is told once
}

}  // namespace game
