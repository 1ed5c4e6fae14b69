#pragma once

#include "services/documents/documents.h"

// The backend's documents as its own functions use them: at once, and inside their transaction.
namespace DocumentTable {

Document Get(const std::string& collection, const std::string& id);
List<Document> Find(const DocumentQuery& query);
int Count(const DocumentQuery& query);
void Write(const std::vector<DocumentWrite>& writes);

}   // namespace DocumentTable
