#pragma once

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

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
