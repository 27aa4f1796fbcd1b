-- Per cent on the list cost, for the admission types that pay it
CREATE TABLE tbCoMarkUp (
    AdmissionTypeID varchar(4) NOT NULL PRIMARY KEY,
    Markup money NULL
);
