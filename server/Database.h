#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace kestrune {

// One SQLite file. Every statement is prepared once and takes its values as bound parameters.
class Database {
 public:
  // Creates the file and its tables when they are missing. An empty path keeps everything in memory.
  explicit Database(const std::string& path);
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;
  ~Database();

  // All rows, one tuple each: for (const auto& [id, name] : database.Select<int, std::string>("SELECT ...", ...)).
  template <class... Columns, class... Values>
  std::vector<std::tuple<Columns...>> Select(std::string_view sql, const Values&... values) {
    std::vector<std::tuple<Columns...>> rows;
    Cursor cursor(*this, sql, values...);
    while (cursor.Step()) {
      int column = 0;
      std::apply([&](auto&... fields) { (cursor.Read(column++, fields), ...); }, rows.emplace_back());
    }
    return rows;
  }
  template <class... Columns, class... Values>
  std::optional<std::tuple<Columns...>> SelectFirst(std::string_view sql, const Values&... values) {
    auto rows = Select<Columns...>(sql, values...);
    if (rows.empty()) return std::nullopt;
    return std::move(rows.front());
  }
  // The one value of a query that always has one, such as a count.
  template <class Column, class... Values>
  Column SelectValue(std::string_view sql, const Values&... values) {
    return std::get<0>(SelectFirst<Column>(sql, values...).value());
  }
  // Returns how many rows were changed.
  template <class... Values>
  int Run(std::string_view sql, const Values&... values) {
    Cursor(*this, sql, values...).Step();
    return ChangedRows();
  }
  std::int64_t LastInsertedId() const;

  // Brings what is in the journal into the file, so that the journal can be written anew from its beginning.
  void EmptyJournal();
  // Makes the file and the journal longer than they need be, as they cannot grow on a full disk.
  void KeepRoom();

  // Rolled back unless committed.
  class Transaction {
   public:
    explicit Transaction(Database& database);
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
    ~Transaction();
    void Commit();

   private:
    Database& database;
    bool committed = false;
  };

 private:
  // Runs a prepared statement row by row, and makes it ready for the next use when destroyed.
  class Cursor {
   public:
    template <class... Values>
    Cursor(Database& database, std::string_view sql, const Values&... values)
        : database(database), statement(database.Prepare(sql)) {
      int index = 0;
      (Bind(++index, values), ...);
    }
    Cursor(const Cursor&) = delete;
    Cursor& operator=(const Cursor&) = delete;
    ~Cursor();

    bool Step();
    void Read(int column, std::int64_t& value) const;
    void Read(int column, int& value) const;
    void Read(int column, double& value) const;
    void Read(int column, std::string& value) const;

   private:
    void Bind(int index, std::int64_t value);
    void Bind(int index, int value) { Bind(index, std::int64_t{value}); }
    void Bind(int index, double value);
    void Bind(int index, std::string_view value);
    template <class T>
    void Bind(int index, const std::optional<T>& value) {
      if (value) Bind(index, *value);
    }

    Database& database;
    sqlite3_stmt* statement;
  };

  sqlite3_stmt* Prepare(std::string_view sql);
  int ChangedRows() const;
  void Check(int result) const;
  // Throws what went wrong last.
  [[noreturn]] void Fail() const;

  struct CloseConnection {
    void operator()(sqlite3* connection) const;
  };
  struct FinishStatement {
    void operator()(sqlite3_stmt* statement) const;
  };
  std::unique_ptr<sqlite3, CloseConnection> connection;
  std::map<std::string, std::unique_ptr<sqlite3_stmt, FinishStatement>, std::less<>> statements;
};

}  // namespace kestrune
