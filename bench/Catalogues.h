#pragma once

#include "platform/database/Database.h"

// 20,000 more medicines and as many examinations, with the codes from 30000
inline void FillCatalogues(Database &database)
{
    database.Query(uR"(
        DECLARE @no int = 30000, @code varchar(10), @name varchar(40);
        WHILE @no < 50000 BEGIN
            SET @code = CONVERT(varchar(10), @no);
            SET @name = SUBSTRING('ABCDEFGHIJKLMNOPQRSTUVWXYZ', @no % 26 + 1, 1) + 'ITEM ' + @code;
            INSERT INTO INVENTORY..tbInvMaster (ItemID, ItemName, GenericID) VALUES (@code, @name, CONVERT(varchar(10), 7001 + @no % 40));
            INSERT INTO INVENTORY..tbInvent (LocationID, ItemID, OnHand, SellingPriceIn) VALUES ('20', @code, 10, 5);
            INSERT INTO BUILD_FILE..tbCoLabExam (LabExamID, LabExam, Status, RateA) VALUES (@code, @name, 'A', 5);
            SET @no = @no + 1;
        END)"_s);
}
