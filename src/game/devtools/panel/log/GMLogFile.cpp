#include "game/devtools/panel/log/GMLogFile.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/World.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/devtools/panel/log/AdLog.h"

namespace game {
namespace {

// Each line with its end, also the last one.
std::string ReadLines(const char* file) {
    std::string text = engine::Replace(engine::TheDataFolder().Read(file).value_or(""), "\r\n", "\n");
    if (!text.empty() && !text.ends_with('\n')) text += '\n';
    return text;
}

}  // namespace

std::vector<std::string> GMLogFile::ReadlogFileIrons() {
    std::vector<std::string> blocks;
    const std::string text = ReadLines(PATH_LOG_IRONS);
    std::size_t from = 0;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t end = text.find('\n', at) + 1;
        if (end == at + 1) {
            blocks.push_back(text.substr(from, end - from));
            from = end;
        }
        at = end;
    }
    std::ranges::reverse(blocks);
    return blocks;
}

std::string GMLogFile::ReadlogFileLoadingStep() { return ReadLines(PATH_LOG_LOADING_TIME); }

void GMLogFile::AppendLogFileLoadingStep(const std::string& text) {
    static engine::PerRun<bool> isClear;
    const std::string before = std::exchange(*isClear, true) ? ReadlogFileLoadingStep() : "";
    engine::TheDataFolder().Write(PATH_LOG_LOADING_TIME, before + text + "\n");
}

void GMLogFile::OnEnabled() {
    const std::vector<std::string> logs = inBlocks ? ReadlogFileIrons() : std::vector{ReadlogFileLoadingStep()};
    for (const std::string& log : logs) {
        engine::Entity& copy = engine::TheWorld().Copy(*item, holder.Get());
        copy.SetActive(true);
        AdLog& entry = *copy.Get<AdLog>();
        entry.Init(log);
        entry.toggle->changed += {*this, [this, chosen = engine::Ref(entry)](bool isOn) {
                                      if (isOn) currentSelectedLog = chosen;
                                  }};
    }
    if (!inBlocks) holder->GetBelow<AdLog>()->toggle->Set(true);
}

void GMLogFile::OnDisabled() {
    for (engine::Entity* entry : holder->Children()) {
        if (entry->OwnActive()) engine::Destroy(*entry);
    }
}

void GMLogFile::ButtonCopyLog_OnClick() const {
    if (currentSelectedLog) engine::SetClipboardText(currentSelectedLog->GetContent());
}

}  // namespace game
