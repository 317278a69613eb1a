#pragma once
// Small pages of the developer panel: what the phone and the game say of themselves, and boxes to try one thing.
#include "engine/scene/Entity.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

struct AudioDeviceInfo;

// The id by which attribution knows this install.
class GMFCMInfo : public engine::Component {
public:
    engine::Ref<engine::TextField> appsflyerID, FCMToken;
    DESCRIBED(GMFCMInfo, appsflyerID, FCMToken)

private:
    void OnEnabled() override;
};

// What the player listens with, and what was plugged in and out while the page was open.
class GMAudioDeviceInfo : public Listener {
public:
    engine::Ref<engine::Label> brandName, model, type, rawType, logs;
    DESCRIBED(GMAudioDeviceInfo, brandName, model, type, rawType, logs)

private:
    void OnEnabled() override;
    void OnAdded(const AudioDeviceInfo& device) { Note("-Device Added: ", device); }
    void OnRemoved(const AudioDeviceInfo& device) { Note("-Device Removed: ", device); }
    void Note(const char* what, const AudioDeviceInfo& device) const;
    void Refresh() const;
};

// Runs a typed action: {"type": "NAVIGATE", "param": {"path": "HOME"}}
class GMActionTest : public engine::Component {
public:
    engine::Ref<engine::TextField> input;
    void OnRun() const;
    DESCRIBED(GMActionTest, input, OnRun)
};

// All actions of this run and what became of them.
class GM_ActionLogs : public engine::Component {
public:
    engine::Ref<engine::Label> actionLogs;
    engine::Ref<engine::Entity> testActionBox;
    void CopyToClipboard() const;
    void ShowTestBox() const;
    DESCRIBED(GM_ActionLogs, actionLogs, testActionBox, CopyToClipboard, ShowTestBox)

private:
    void OnEnabled() override;
};

// Runs SQL on the event database.
class QueryEvent : public engine::Component {
public:
    engine::Ref<engine::TextField> queryInput;
    engine::Ref<engine::Label> queryResult;
    void ClearQueryResult();
    void CopyQueryResult() const;  // all of it, also what is not shown
    void RunQuery();
    void ListTablesInfo();
    DESCRIBED(QueryEvent, queryInput, queryResult, ClearQueryResult, CopyQueryResult, RunQuery, ListTablesInfo)

private:
    void OnEnabled() override;
    void ShowResult(std::string result);
    std::string result_;
};

}  // namespace game
