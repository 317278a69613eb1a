#include "game/devtools/panel/log/GMLog.h"

#include "engine/base/DateTime.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/devtools/panel/log/Reporter.h"

namespace game {

constexpr double kRest = 0.25;  // seconds between two drawings while lines come in

void GMLog::OnFrame() {
    if (shown_ != history_.changes && engine::TheClock().Real() - drawnAt_ > kRest) FillToScreen();
}

void GMLog::FillToScreen() {
    history_.isPaused = true;
    const std::vector<std::string> texts = history_.Entries(logInfo, isShowLogFull, limitLog);
    while (entries_.size() < texts.size()) {
        engine::Entity& entry = engine::TheWorld().Copy(textGeneration->Owner(), contentRoot.Get());
        entries_.push_back(entry.Get<engine::Label>());
    }
    for (std::size_t i = 0; i < entries_.size(); ++i) {
        entries_[i]->Owner().SetActive(i < texts.size());
        if (i < texts.size()) entries_[i]->text = texts[i];
    }
    history_.isPaused = false;
    shown_ = history_.changes;
    drawnAt_ = engine::TheClock().Real();
}

void GMLog::ShowLogType(bool isFull) {
    if (isFull != isShowLogFull) {
        const float top = area->OffsetMax().y;
        if (isFull) normalSize_ = area->Size();
        const float height = isFull ? area->Parent()->Height() + top - fullBottom : normalSize_.y;
        area->SetHeight(height);
    }
    isShowLogFull = isFull;
    objShowLogNormal->SetActive(!isFull);
    layoutText->text = isFull ? "Short" : "Full";
    view->ScrollTo(engine::Vec2(0));
    FillToScreen();
}
void GMLog::OnLogFilterChange(int value) {
    logInfo = static_cast<LogHistory::Filter>(value);
    FillToScreen();
}
void GMLog::Clear() {
    history_.Clear();
    FillToScreen();
}

void GMLog::SaveLog() const {
    static constexpr const char* kMarks[] = {"[ERROR]", "[ASSERT]", "[WARN]", "[LOG]", "[EXCEPTION]"};
    std::string text;
    for (const LogInfo& line : history_.Lines()) {
        text += kMarks[static_cast<int>(line.logType)] + line.condition + "\n" + line.stacktrace + "\n";
    }
    const std::string name = "LogV2_" + engine::DateTime::Now().ToText("yyyyMMddHHmmss") + ".txt";
    engine::TheDataFolder().Write(name, std::move(text));
    LogV2::Log("saved as " + name, true);
}
void GMLog::ShowReporter() const { Reporter::Show(); }

}  // namespace game
