-- Admissions and visits that Accounts Receivable has invoiced
CREATE TABLE tbInvoicedAccount (
    IDNum varchar(10) NOT NULL PRIMARY KEY
);
