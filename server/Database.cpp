#include "server/Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstring>
#include <stdexcept>

#include "server/Schema.h"

namespace kestrune {

Database::Database(const std::string& path) {
  // Only the owner may read the file, because it holds tokens and player ids. The journal gets the same rights.
  if (const int file = path.empty() ? -1 : open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600); file >= 0) {
    fchmod(file, 0600);
    close(file);
  }
  sqlite3* opened = nullptr;
  const int result = sqlite3_open(path.empty() ? ":memory:" : path.c_str(), &opened);
  connection.reset(opened);
  Check(result);
  sqlite3_busy_timeout(opened, 5000);
  Check(sqlite3_exec(opened, databaseSchema, nullptr, nullptr, nullptr));
}

Database::~Database() = default;

std::int64_t Database::LastInsertedId() const {
  return sqlite3_last_insert_rowid(connection.get());
}

void Database::EmptyJournal() {
  sqlite3_wal_checkpoint(connection.get(), nullptr);
}

void Database::KeepRoom() {
  // What is written and then deleted leaves free pages, and a journal of that length.
  sqlite3_exec(connection.get(),
               "INSERT OR REPLACE INTO answers VALUES ('', 0, ZEROBLOB(524288));"
               "DELETE FROM answers WHERE request = ''",
               nullptr, nullptr, nullptr);
  EmptyJournal();
}

int Database::ChangedRows() const {
  return sqlite3_changes(connection.get());
}

sqlite3_stmt* Database::Prepare(std::string_view sql) {
  if (const auto known = statements.find(sql); known != statements.end()) return known->second.get();
  sqlite3_stmt* prepared = nullptr;
  Check(sqlite3_prepare_v3(connection.get(), sql.data(), static_cast<int>(sql.size()), SQLITE_PREPARE_PERSISTENT,
                           &prepared, nullptr));
  statements.emplace(sql, prepared);
  return prepared;
}

void Database::Check(int result) const {
  if (result != SQLITE_OK) Fail();
}

void Database::Fail() const {
  const std::string error = sqlite3_errmsg(connection.get());
  // SQLite may call a full disk an I/O error, so the system's error is added to that. For a file that cannot be made,
  // it would only say that the file is missing.
  const int kind = sqlite3_errcode(connection.get()) & 0xFF;
  const int cause = kind == SQLITE_IOERR ? sqlite3_system_errno(connection.get()) : 0;
  throw std::runtime_error(cause ? error + ": " + std::strerror(cause) : error);
}

void Database::CloseConnection::operator()(sqlite3* closed) const {
  sqlite3_close(closed);
}
void Database::FinishStatement::operator()(sqlite3_stmt* finished) const {
  sqlite3_finalize(finished);
}

Database::Cursor::~Cursor() {
  sqlite3_reset(statement);
  sqlite3_clear_bindings(statement);
}

void Database::Cursor::Bind(int index, std::int64_t value) {
  database.Check(sqlite3_bind_int64(statement, index, value));
}

void Database::Cursor::Bind(int index, double value) {
  database.Check(sqlite3_bind_double(statement, index, value));
}

void Database::Cursor::Bind(int index, std::string_view value) {
  // Every value outlives its statement's run, so SQLite need not copy it.
  database.Check(sqlite3_bind_text(statement, index, value.data() ? value.data() : "", static_cast<int>(value.size()),
                                   SQLITE_STATIC));
}

bool Database::Cursor::Step() {
  const int result = sqlite3_step(statement);
  if (result == SQLITE_ROW) return true;
  if (result != SQLITE_DONE) database.Fail();
  return false;
}

void Database::Cursor::Read(int column, std::int64_t& value) const {
  value = sqlite3_column_int64(statement, column);
}
void Database::Cursor::Read(int column, int& value) const {
  value = sqlite3_column_int(statement, column);
}
void Database::Cursor::Read(int column, double& value) const {
  value = sqlite3_column_double(statement, column);
}
void Database::Cursor::Read(int column, std::string& value) const {
  if (const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column)))
    value.assign(text, sqlite3_column_bytes(statement, column));
}

Database::Transaction::Transaction(Database& database) : database(database) {
  database.Run("BEGIN IMMEDIATE");
}

Database::Transaction::~Transaction() {
  if (!committed) sqlite3_exec(database.connection.get(), "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Transaction::Commit() {
  database.Run("COMMIT");
  committed = true;
}

}  // namespace kestrune
