#pragma once
#include <deque>

#include "engine/base/events/Event.h"
#include "engine/time/Task.h"

namespace game {

class SignalBus;

enum class ProcessStatus : int { NotStarted = -1, InProgress = 0, Completed = 1, Failed = 2 };

// Something that loads, for one run: it is started, and then completes or fails.
class ILoadingProcess : public std::enable_shared_from_this<ILoadingProcess> {
public:
    static constexpr float kSequencesTimeOut = 0, kNoTimeOut = -1;
    ILoadingProcess(std::string name, float timeOutSeconds);
    virtual ~ILoadingProcess() = default;

    const std::string ProcessName, ProcessID;
    const float TimeOutSeconds;
    ProcessStatus Status() const { return status_; }
    engine::Event<float> OnProgress;
    engine::Event<> OnComplete;
    engine::Event<const std::string&> OnFailed;

    void StartProcess();
    virtual void CancelProcess() { Fail(ProcessName + " was cancelled."); }
    void CompleteProcess();  // only the first end counts

protected:
    virtual void Run() = 0;
    void Fail(const std::string& error);

private:
    ProcessStatus status_ = ProcessStatus::NotStarted;
};
using LoadingProcess = std::shared_ptr<ILoadingProcess>;

struct LoadingProcessSequenceStartSignal {
    LoadingProcess Sequence;
};

// Runs processes one after the other. One that fails or takes too long is logged, and the next has its turn; so the
// sequence completes unless it is cancelled.
class LoadingProcessSequence final : public ILoadingProcess {
public:
    LoadingProcessSequence(std::vector<LoadingProcess> processes, float timeoutSeconds, SignalBus* signalBus);
    void CancelProcess() override;

private:
    void Run() override;
    static engine::Task<> RunAll(std::shared_ptr<LoadingProcessSequence> self);
    std::deque<LoadingProcess> _processQueue;  // the running one first
    std::size_t _totalProcessCount;
    SignalBus* _signalBus;
};

// From any scope: builder.AddProcess(std::make_shared<FetchSongListOTAProcess>()).BuildSequence(10)->StartProcess();
class LoadingProcessBuilder {
public:
    explicit LoadingProcessBuilder(SignalBus* signalBus) : signalBus_(signalBus) {}
    LoadingProcessBuilder& AddProcess(LoadingProcess process);
    LoadingProcessBuilder& AddProcesses(const std::vector<LoadingProcess>& processes);
    LoadingProcess BuildSequence(float timeoutSeconds);  // of those added since the last one

private:
    SignalBus* signalBus_;
    std::vector<LoadingProcess> _processes;
};

// Loads the main song list anew.
class FetchSongListOTAProcess final : public ILoadingProcess {
public:
    FetchSongListOTAProcess() : ILoadingProcess("FetchSongListOTAProcess", 10) {}

private:
    void Run() override;
};

}  // namespace game
