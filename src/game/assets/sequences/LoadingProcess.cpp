/*
 * Moves loading steps through a one-way status and runs lists of them in turn. StartProcess calls
 * Run, and the first CompleteProcess or Fail sets the final status and raises its event. A
 * sequence is itself such a process: its RunAll coroutine checks the current child once a frame
 * and goes on to the next however that child ended. Cancelling empties the queue that RunAll works
 * from, which ends its loop.
 */
#include "game/assets/sequences/LoadingProcess.h"

#include "engine/base/text/Format.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/utilities/Guid.h"
#include "game/songs/loading/SongManager.h"

namespace game {

ILoadingProcess::ILoadingProcess(std::string name, float timeOutSeconds)
    : ProcessName(std::move(name)), ProcessID(NewGuid()), TimeOutSeconds(timeOutSeconds) {}

void ILoadingProcess::StartProcess() {
    if (status_ != ProcessStatus::NotStarted) return;
    // Set before Run, because a Run that completes at once would otherwise have its final status
    // overwritten with InProgress.
    status_ = ProcessStatus::InProgress;
    Run();
}

void ILoadingProcess::CompleteProcess() {
    // NotStarted (-1) and InProgress (0) pass, Completed (1) and Failed (2) do not. So a process
    // can end before it starts, and StartProcess then ignores it.
    if (status_ > ProcessStatus::InProgress) return;
    status_ = ProcessStatus::Completed;
    OnComplete();
}

void ILoadingProcess::Fail(const std::string& error) {
    if (status_ > ProcessStatus::InProgress) return;
    status_ = ProcessStatus::Failed;
    OnFailed(error);
}

// ---------------------------------------------------------------- sequences

LoadingProcessSequence::LoadingProcessSequence(std::vector<LoadingProcess> processes, float timeoutSeconds,
                                               SignalBus* signalBus)
    : ILoadingProcess("LoadingProcessSequence", timeoutSeconds),
      _processQueue(processes.begin(), processes.end()),
      _totalProcessCount(processes.size()),
      _signalBus(signalBus) {}

void LoadingProcessSequence::Run() {
    // Fired before RunAll, so that listeners can attach to the sequence's events before it has a
    // chance to end.
    if (_signalBus) _signalBus->Fire(LoadingProcessSequenceStartSignal{shared_from_this()});
    RunAll(std::static_pointer_cast<LoadingProcessSequence>(shared_from_this()));
}

engine::Task<> LoadingProcessSequence::RunAll(std::shared_ptr<LoadingProcessSequence> self) {
    for (float done = 0; !self->_processQueue.empty(); ++done) {
        const LoadingProcess process = self->_processQueue.front();
        // The sequence owns its children, so a strong pointer here would form a cycle. With 4
        // processes, 1 done and the current one at 0.5, the total is 1.5 / 4 = 0.375.
        process->OnProgress += [sequence = self->weak_from_this(), done, total = self->_totalProcessCount](float part) {
            if (const LoadingProcess alive = sequence.lock())
                alive->OnProgress((done + part) / static_cast<float>(total));
        };
        process->OnFailed += [name = process->ProcessName](const std::string& error) {
            engine::LogWarning("[LoadingProcessSequence] Process: " + name +
                               " <color=red>failed</color> with error: " + error);
        };
        // A child's 0 takes the sequence's limit, and a negative limit waits without end.
        const float limit =
            process->TimeOutSeconds != kSequencesTimeOut ? process->TimeOutSeconds : self->TimeOutSeconds;
        const double end = engine::TheClock().time + limit;
        process->StartProcess();
        while (process->Status() == ProcessStatus::InProgress && (limit < 0 || engine::TheClock().time < end)) {
            co_await engine::NextFrame();
        }
        if (process->Status() == ProcessStatus::InProgress) {
            engine::LogWarning(engine::Format("[{0}] Process: {1} timed out after {2} seconds", self->ProcessName,
                                              process->ProcessName, limit));
            process->CancelProcess();
        }
        // CancelProcess may have emptied the queue during the wait, and pop_front on an empty
        // deque is undefined. CompleteProcess below then does nothing, as the status is already
        // Failed.
        if (!self->_processQueue.empty()) self->_processQueue.pop_front();
    }
    self->CompleteProcess();
}

void LoadingProcessSequence::CancelProcess() {
    for (const LoadingProcess& process : std::exchange(_processQueue, {})) process->CancelProcess();
    Fail("Process sequence was canceled.");
}

LoadingProcessBuilder& LoadingProcessBuilder::AddProcess(LoadingProcess process) {
    _processes.push_back(std::move(process));
    return *this;
}

LoadingProcessBuilder& LoadingProcessBuilder::AddProcesses(const std::vector<LoadingProcess>& processes) {
    _processes.insert(_processes.end(), processes.begin(), processes.end());
    return *this;
}

LoadingProcess LoadingProcessBuilder::BuildSequence(float timeoutSeconds) {
    return std::make_shared<LoadingProcessSequence>(std::exchange(_processes, {}), timeoutSeconds, signalBus_);
}

// The callback holds the process alive until loading ends.
void FetchSongListOTAProcess::Run() {
    const engine::Task<bool> loading = SongManager::LoadMainSongList();
    loading.Then([loading, self = shared_from_this()] {
        if (!loading.Failed()) self->CompleteProcess();
    });
}

}  // namespace game
