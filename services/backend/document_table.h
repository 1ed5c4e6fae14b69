#pragma once

#include "services/documents/documents.h"

// The backend's documents as its own functions use them: at once, and inside their transaction.
namespace DocumentTable {

Document Get(const std::string& collection, const std::string& id);
List<Document> Find(const DocumentQuery& query);
int Count(const DocumentQuery& query);
void Write(const std::vector<DocumentWrite>& writes);   // throws when a document would hold more than a million letters

// As a player: by the rules of their collections.
void WriteAs(const std::string& player, const std::vector<DocumentWrite>& writes);   // all or none; throws "PERMISSION_DENIED"
List<Document> FindAs(const std::string& player, const DocumentQuery& query);
int CountAs(const std::string& player, const DocumentQuery& query);
Document GetAs(const std::string& player, const std::string& collection, const std::string& id);

}   // namespace DocumentTable
