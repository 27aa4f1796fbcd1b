#pragma once

class EmbeddedDatabase;
struct sqlite3;

// Gives a SQLite connection what T-SQL has and SQLite lacks: the functions named "t_..." and the collation.
void RegisterFunctions(sqlite3 *connection, EmbeddedDatabase &database);
