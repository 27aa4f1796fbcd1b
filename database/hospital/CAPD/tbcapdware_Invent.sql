-- The items of the peritoneal dialysis store, by how they are paid for
CREATE TABLE tbcapdware_Invent (
    ItemID varchar(10) NOT NULL,
    TransType varchar(40) NOT NULL
);
