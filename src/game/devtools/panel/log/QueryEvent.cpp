#include "game/devtools/panel/log/QueryEvent.h"

#include "engine/base/text/Text.h"
#include "engine/input/Clipboard.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "game/sdk/SQLiteService.h"

namespace game {

void QueryEvent::OnEnabled() {
    queryInput->SetTextSilently("");
    ClearQueryResult();
}

void QueryEvent::ClearQueryResult() { ShowResult(""); }

void QueryEvent::CopyQueryResult() const { engine::SetClipboardText(result_); }

void QueryEvent::ShowResult(std::string result) {
    constexpr std::size_t kMost = 4000;  // letters: thousands of rows would take seconds to lay out
    result_ = std::move(result);
    queryResult->text = result_;
    if (result_.size() <= kMost) return;
    std::size_t end = kMost;
    while ((result_[end] & 0xC0) == 0x80) --end;  // a letter stays whole
    queryResult->text = result_.substr(0, end) + "\n... (limit show)";
}

void QueryEvent::RunQuery() {
    const std::string& statement = queryInput->Text();
    if (statement.empty()) return;
    SQLiteService database;
    const bool isQuery = engine::ToLower(statement).find("select") != std::string::npos;
    std::string result =
        isQuery ? database.ExecuteQuery(statement).ToStringFull() : std::to_string(database.ExecuteNonQuery(statement));
    ShowResult(database.HasFailed() ? "" : std::move(result));  // the log says why
}

void QueryEvent::ListTablesInfo() {
    queryInput->SetText(
        "WITH all_tables AS (SELECT name FROM sqlite_master WHERE type = 'table') SELECT at.name table_name, pti.* "
        "FROM all_tables at INNER JOIN pragma_table_info(at.name) pti ORDER BY table_name");
    RunQuery();
}

}  // namespace game
