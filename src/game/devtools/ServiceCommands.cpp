// What lets a play script ask the event database and the servers. Each answer is a line in the journal.
//
//     do sql "select count(*) from song_start"     "sql 1"
//     do cloud GetTimeServer                       a function of the backend, without parameters
//     do funnel NAME                               a funnel event
#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "game/devtools/ScriptWords.h"
#include "game/sdk/SQLiteService.h"
#include "game/sdk/inhouse/FunnelAnalytics.h"
#include "game/social/ParseCloudClient.h"

namespace game {
namespace {

void Query(Words words) {
    engine::TheJournal().Note("sql", SQLiteService().ExecuteQuery(Only(words)).GetValueInRow(0, 0));
}
void CallFunction(Words words) { ParseCloudClient::Instance().CallCloudFunctionAsync(Only(words)); }
void SendFunnelEvent(Words words) { FunnelAnalytics::LogEventFunnel(Only(words)); }

AT_LOAD(engine::AddScriptCommand("sql", &Query) && engine::AddScriptCommand("cloud", &CallFunction) &&
        engine::AddScriptCommand("funnel", &SendFunnelEvent));

}  // namespace
}  // namespace game
